export { Light, MobileTrafficLight } from './mobile-traffic-light'
export { Pie } from './pie'
export { getColors, mapToTrafficLight, TrafficLightStatus } from './status'
