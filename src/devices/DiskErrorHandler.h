#pragma once

// Somebody who wants to know how the disk that measurements are written to is doing, such as a controller that beeps.
class ZFileOutputDiskErrorHandlerInterface {
 public:
  virtual ~ZFileOutputDiskErrorHandlerInterface() = default;

  virtual int OnDiskFullWarning() = 0;
  virtual int OnDiskFullError() = 0;
  virtual int OnDiskFullReset() = 0;
};
