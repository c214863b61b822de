/*
 * Creates the repositories once, when the module loads, and gathers them in a single object. Most
 * of them stand alone. The traffic light is the exception: it gets a function that reads a day
 * from routines, to-dos and the user, and another that waits until routine records and to-dos are
 * sent. Instances with more than one use are therefore created before the object, so that each use
 * refers to the same one.
 */
import { AffiliateEventInfoRepository, AirbridgeProfileRepository } from './attribution'
import { authRepository } from './auth'
import {
  AchievementsRepository,
  BadgeRepository,
  StatisticsRepository,
  UsedStreakShieldInfoRepository,
} from './counters'
import { DailyRetrospectRepository, DailyRetrospectTemplateRepository } from './diaries'
import { functions } from './functions'
import { GoalRepository } from './goals'
import { HealthCheckRepository } from './health-check'
import { NoticeRepository, NotificationRepository } from './inbox'
import { GlobalStatisticsRepository, TrafficLightRepository } from './lights'
import { OrderTemplateRepository, TodoOrderTemplateRepository } from './orders'
import { PushTokenRepository } from './push-tokens'
import { RoutineGroupOwnerRepository, RoutineGroupOwnerTemplateRepository } from './routine-groups'
import {
  RoutineRecordRepository,
  RoutineRecordTemplateRepository,
  RoutineRepository,
  RoutineRetrospectRepository,
} from './routines'
import { PartyMemberRepository, PartyRepository } from './social'
import { TodoRepository } from './todos'
import { userRepository } from './users'
import { readDayFrom } from './whole-days'

/**
 * Serves the routine repository and is also core.orderTemplate, so it has to exist before the
 * routines are created.
 */
const orderTemplate = new OrderTemplateRepository()
/**
 * Spread both into core and into the sources of readDayFrom, so a changed property name here
 * affects both.
 */
const routines = {
  routine: new RoutineRepository(orderTemplate),
  routineRecord: new RoutineRecordRepository(),
  routineRecordTemplate: new RoutineRecordTemplateRepository(),
}
/**
 * Waiting for unsent to-dos has to involve the repository through which core writes them, hence
 * one shared instance.
 */
const todo = new TodoRepository()

/** The app's access to the cloud. Days are passed as local dates. */
export const core = {
  auth: authRepository,
  functions,
  user: userRepository,

  ...routines,
  routineRetrospect: new RoutineRetrospectRepository(),
  routineGroupOwner: new RoutineGroupOwnerRepository(),
  routineGroupOwnerTemplate: new RoutineGroupOwnerTemplateRepository(),
  todo,
  orderTemplate,
  todoOrderTemplate: new TodoOrderTemplateRepository(),
  goal: new GoalRepository(),

  dailyRetrospect: new DailyRetrospectRepository(),
  dailyRetrospectTemplate: new DailyRetrospectTemplateRepository(),
  trafficLight: new TrafficLightRepository(
    readDayFrom({ ...routines, todo, user: userRepository }),
    () => Promise.all([routines.routineRecord.untilSent(), todo.untilSent()]),
  ),
  globalStatistics: new GlobalStatisticsRepository(),
  statistics: new StatisticsRepository(),
  achievements: new AchievementsRepository(),
  badge: new BadgeRepository(),
  usedStreakShieldInfo: new UsedStreakShieldInfoRepository(),

  notification: new NotificationRepository(),
  notice: new NoticeRepository(),
  pushToken: new PushTokenRepository(),
  party: new PartyRepository(),
  partyMember: new PartyMemberRepository(),
  airbridgeProfile: new AirbridgeProfileRepository(),
  affiliateEventInfo: new AffiliateEventInfoRepository(),
  healthCheck: new HealthCheckRepository(),
}
