export { MobileTrafficLight } from './mobile-traffic-light'
export { mapToTrafficLight, TrafficLightStatus } from './status'
