/*
 * Lists the errors that values report when they are assigned, read from text or written to it. The
 * Root rows go to Raise, where a check in the value's own code fails; the Cascade rows go to Push,
 * after a call to the archive has failed.
 */
#pragma once

#include "foundation/Catalogue.h"

/* The rows must stay compile-time constants: ValueOfKind takes the notA... rows as int template
   arguments. */
inline constexpr struct ValueErrors {
  /* Centroids and times share this row and the next one, which carry no text. */
  ErrorRow reading{107400, Cascade, nullptr};
  ErrorRow writing{107401, Cascade, nullptr};
  /* Raised by Assign when the source is of another kind than the target; the row is chosen by the
     target. */
  ErrorRow notAScalar{107500, Root,
                      "ZValue::AssignTo() Error \n\t Could not convert to 1D value. "
                      "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_1D)"};
  ErrorRow notAPoint{107501, Root,
                     "ZValue::AssignTo() Error \n\t Could not convert to 3D value. "
                     "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_3D)"};
  ErrorRow notAPose{107502, Root,
                    "ZValue::AssignTo() Error \n\t Could not convert to 6D value. "
                    "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_6D)"};
  ErrorRow notACentroid{107503, Root,
                        "ZValue::AssignTo() Error \n\t Could not convert to centroid value. "
                        "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_CENTROID)"};
  ErrorRow notATime{107504, Root,
                    "ZValue::AssignTo() Error \n\t Could not convert to time value. "
                    "(ZCOREVALUE_ASSIGNTO_ASSIGNMENTOFINCOMPATIBLETYPES_TIME)"};
  ErrorRow readingScalar{107600, Cascade, "ZValue1D::ReadFrom() Error  \n\t (ZCOREVALUE1D_READFROM)"};
  ErrorRow writingScalar{107601, Cascade, "ZValue1D::WriteOn() Error  \n\t (ZCOREVALUE1D_WRITEON)"};
  ErrorRow readingPoint{107700, Cascade, "ZValue3D::ReadFrom() Error  \n\t (ZCOREVALUE3D_READFROM)"};
  /* For anything but a single column of 3 or 4 rows. */
  ErrorRow badPointSize{
      107701, Root,
      "ZValue3D::ReadFrom() Error  \n\t Matrix dimensions are invalid. (ZCOREVALUE3D_READFROM_BADDIMENSION)"};
  ErrorRow writingPoint{107702, Cascade, "ZValue3D::WriteOn() Error  \n\t (ZCOREVALUE3D_WRITEON)"};
  ErrorRow readingPose{107800, Cascade, "ZValue6D::ReadFrom() Error  \n\t (ZCOREVALUE6D_READFROM)"};
  ErrorRow badPoseSize{
      107801, Root,
      "ZValue6D::ReadFrom() Error  \n\t Matrix dimensions are invalid. (ZCOREVALUE6D_READFROM_BADDIMENSION)"};
  /* For a 4 x 4 matrix whose last row does not start with three zeros, or whose determinant is 0.1
     or more away from 1. */
  ErrorRow notAFrame{107802, Root,
                     "ZValue6D::ReadFrom() Error  \n\t Matrix is not a frame. (ZCOREVALUE6D_READFROM_NOTFRAME)"};
  ErrorRow writingPose{107803, Cascade, "ZValue6D::WriteOn() Error  \n\t (ZCOREVALUE6D_WRITEON)"};
} valueError;
