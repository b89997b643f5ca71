/*
 * Runs the bytes through the library's init, update and final steps in one call.
 */
#include "foundation/CMD5.h"

#include <md5.h>

CMD5::Digest CMD5::MD5(std::string_view bytes) {
    Digest digest;
    MD5_CTX context;
    MD5Init(&context);
    MD5Update(&context, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    MD5Final(digest.data(), &context);
    return digest;
}
