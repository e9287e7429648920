#pragma once

// Of PlumbClassic's menu items, windows and timers.
namespace classic::id {

enum {
  ExitItem = 100,
  TreeItem = 101,
  FirstViewItem = 102,  // and the next three
  LogItem = 106,
  AboutItem = 111,

  FirstCommand = 6001,  // and the next three
  ControllerGrid = 6005,
  PortGrid = 6006,
  MarkerGrid = 6007,
  TreePane = 6008,
  Tree = 6009,
  LogPane = 6010,
  LogText = 6011,
  Probe = 6012,
  Port3 = 6013,
  Port4 = 6014,
  CyclePeriod = 6015,
  CycleFrequency = 6016,
  MarkerFrequency = 6017,
  MarkerPeriod = 6018,
  MarkerOnTime = 6019,
  NewOrCurrent = 6020,
  AboutBox = 6023,
  AboutButton = 6024,
  FirstTab = 6025,  // and the next three
  PrimarySplitter = 6029,
  SecondarySplitter = 6030,
  PollTimer = 6031,
  TreeToggle = 6032,
  LogToggle = 6033,
  CloseTree = 6034,
  CloseLog = 6035,
  ViewBar = 6036,
  View3D = 6037,
  Advanced = 6038,
  LogTimer = 6039,
};

}  // namespace classic::id
