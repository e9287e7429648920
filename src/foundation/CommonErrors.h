#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct CommonErrors {
  ErrorRow none{0, Root, "No Error (OSTRA_SUCCESS)"};
  ErrorRow notImplemented{1, Root, "Not (yet) Implemented (OSTRA_NOT_IMPLEMENTED)"};
  ErrorRow treeFull{
      2, Cascade,
      "ZErrorHandler::SetError() Error \n\t Maximum Number of error messages exceeded. (ERRORTREE_MAX_REACHED)"};
  ErrorRow endOfRoots{4, Cascade,
                      "ZErrorMap::GetFirstRootEntry() or ZErrorMap::GetNextRootEntry() Error \n\t (Deprecated.) "
                      "(ROOTERROR_MAX_REACHED)"};
} commonError;
