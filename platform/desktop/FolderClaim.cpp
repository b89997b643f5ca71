#include "platform/desktop/FolderClaim.h"

#include <fcntl.h>
#include <sys/file.h>

#include <cerrno>

bool claimFolder(const std::filesystem::path& dataFolder) {
    // Never closed: the system lets go of it when the program has ended.
    const int descriptor = ::open((dataFolder / "running").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Where the disk knows no locks, the player has to take care himself.
    return ::flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}
