#pragma once

// Of Plumb's menu items, windows and timers.
namespace plumb::id {

enum {
  ExitItem = 100,
  TreeItem = 101,
  FirstViewItem = 102,  // and the next three
  ExpertItem = 106,
  LogItem = 107,
  AboutItem = 112,

  PortGrid = 6006,
  MarkerGrid = 6007,
  CameraGrid = 6008,
  TreePane = 6009,
  Tree = 6010,
  LogPane = 6011,
  LogText = 6012,
  CyclePeriod = 6016,
  CycleFrequency = 6017,
  MarkerFrequency = 6018,
  MarkerPeriod = 6019,
  MarkerOnTime = 6020,
  AboutBox = 6026,
  AboutButton = 6027,
  FirstTab = 6028,  // and the next three
  PrimarySplitter = 6032,
  SecondarySplitter = 6033,
  TreeToggle = 6035,
  LogToggle = 6036,
  CloseTree = 6037,
  CloseLog = 6038,
  ViewBar = 6039,
  Advanced = 6040,

  LogTimer = 6041,
  RefreshTimer = 6042,
  NotificationTimer = 6047,
};

}  // namespace plumb::id
