#pragma once

#include "foundation/Catalogue.h"

inline constexpr struct CodecErrors {
  ErrorRow encoding{1100100, Cascade, "ZCodecMulti::Encode() Error \n\t (ZCODECMULTI_ENCODE)"};
  ErrorRow decoding{1100101, Cascade, "ZCodecMulti::Decode() Error \n\t (ZCODECMULTI_DECODE)"};
  ErrorRow cannotEncipher{1100300, Root, "ZCodecBlowFish::Encode() Error \n\t (ZCODECBLOWFISH_ENCODE)"};
  ErrorRow cannotDecipher{1100301, Root, "ZCodecBlowFish::Decode() Error \n\t (ZCODECBLOWFISH_DECODE)"};

  struct {
    ErrorRow noMemory{1100200, Root,
                      "ZCodecZLib::Encode() Error  \n\t Not enough memory \n\t (ZCODECZLIB_ENCODE_MEMERR)"};
    ErrorRow noRoom{1100201, Root,
                    "ZCodecZLib::Encode() Error  \n\t Destination buffer too small \n\t (ZCODECZLIB_ENCODE_BUFERR)"};
    ErrorRow badLevel{
        1100202, Root,
        "ZCodecZLib::Encode() Error  \n\t Invalid compression level parameter \n\t (ZCODECZLIB_ENCODE_STREAMERR)"};
    ErrorRow unknown{1100203, Root,
                     "ZCodecZLib::Encode() Error  \n\t Unknown Z-Lib error \n\t (ZCODECZLIB_ENCODE_UNKNOWNERR)"};
  } deflate;

  struct {
    ErrorRow noMemory{1100204, Root,
                      "ZCodecZLib::Decode() Error  \n\t Not enough memory \n\t (ZCODECZLIB_DECODE_MEMERR)"};
    ErrorRow noRoom{1100205, Root,
                    "ZCodecZLib::Decode() Error  \n\t Destination buffer too small \n\t (ZCODECZLIB_DECODE_BUFERR)"};
    ErrorRow badData{1100206, Root,
                     "ZCodecZLib::Decode() Error  \n\t Invalid source buffer \n\t (ZCODECZLIB_DECODE_DATAERR)"};
    ErrorRow unknown{1100207, Root,
                     "ZCodecZLib::Decode() Error  \n\t Unknown Z-Lib error \n\t (ZCODECZLIB_DECODE_UNKNOWNERR)"};
  } inflate;
} codecError;
