export { MobileTrafficLight } from './mobile-traffic-light'
export { TrafficLightStatus } from './status'
