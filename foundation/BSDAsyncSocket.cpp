#include "foundation/BSDAsyncSocket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <system_error>

#include "foundation/EngineExtension.h"
#include "foundation/FrameCutter.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/JsonObject.h"
#include "foundation/ServerConfig.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/engine/Random.h"
#include "world/NpcMgr.h"

namespace {

constexpr int64_t secondsBetweenRounds = 5;

// Ids beyond these belong to events inside the game, which no server may raise.
constexpr int32_t lastClass = 40;
constexpr int32_t lastCommand = 40;

// Logins and records name the player's credentials, so the log only counts them.
constexpr bool isConfidential(int32_t messageClass) { return messageClass == 1 || messageClass == 10; }
constexpr size_t longestLoggedText = 1023;

} // namespace

// One TCP connection. Whoever uses it holds it: its descriptor closes behind the last one, and no file can get the
// number while a frame is on its way.
struct BSDAsyncSocket::Link {
    explicit Link(int descriptor) : descriptor(descriptor) {}
    ~Link() { ::close(descriptor); }
    Link(const Link&) = delete;
    Link& operator=(const Link&) = delete;

    // Waits as long as the system does, or until it is closed.
    bool connect(const addrinfo& address) {
        if (::connect(descriptor, address.ai_addr, address.ai_addrlen) != 0 && errno != EINPROGRESS) return false;
        pollfd established{descriptor, POLLOUT, 0};
        while (!closed && ::poll(&established, 1, -1) < 0 && errno == EINTR) {
        }
        int error = 0;
        socklen_t length = sizeof error;
        if (closed || ::getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &length) != 0 || error != 0)
            return false;
        // Messages are small and want to leave at once.
        const int on = 1;
        ::setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        return ::fcntl(descriptor, F_SETFL, 0) == 0;
    }

    // False when the other end has gone.
    bool send(std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t sent = ::send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (sent < 0 && errno == EINTR) continue;
            if (sent <= 0) return false;
            bytes.remove_prefix(size_t(sent));
        }
        return true;
    }

    // Wakes every thread that waits on it.
    void close() {
        closed = true;
        ::shutdown(descriptor, SHUT_RDWR);
    }

    const int descriptor;
    std::atomic<bool> closed = false;
    // Under the transport's link lock.
    bool open = false;
    // Nothing was sent on it yet. The send thread's own.
    bool fresh = true;
};

BSDAsyncSocket* BSDAsyncSocket::singleton() {
    static BSDAsyncSocket instance;
    return &instance;
}

BSDAsyncSocket::BSDAsyncSocket() : lastFailure(engine::Clock::seconds() - secondsBetweenRounds) {
    // The send thread asks it up to the end, so it has to be older.
    ServerConfig::singleton();
}

BSDAsyncSocket::~BSDAsyncSocket() {
    ending.request_stop();
    onDisconnect();
    if (sender.joinable()) sender.join();
    if (receiver.joinable()) receiver.join();
}

int32_t BSDAsyncSocket::startSendRecvThread() {
    try {
        if (!sender.joinable()) sender = std::thread(&BSDAsyncSocket::sendLoop, this);
        if (!receiver.joinable()) receiver = std::thread(&BSDAsyncSocket::receiveLoop, this);
        return 0;
    } catch (const std::system_error& error) {
        return error.code().value();
    }
}

bool BSDAsyncSocket::networkReachability() const { return getAndroidNetworkState(); }

void BSDAsyncSocket::canotConnectSysAlarm() { disconnectWarningShowJNI(0); }

// --- Sending ---

void BSDAsyncSocket::writeData(std::string_view text, int32_t messageClass, int32_t command) {
    if (!connected && !networkReachability()) return disconnectWarningShowJNI(1);
    if (text.size() > MessageFrame::longestText) {
        engine::log("too long data [command=%u, len=%zu]", messageClass + 256 * command, text.size());
        return;
    }
    std::string frame = MessageFrame::pack(messageClass, command, text);
    engine::log("send[%d, %d]: %zu bytes", messageClass, command, frame.size() - MessageFrame::headerLength);
    {
        const std::lock_guard hold(queueLock);
        queue.push_back(std::move(frame));
    }
    queued.notify_one();
}

void BSDAsyncSocket::clearSendBuffer() {
    const std::lock_guard hold(queueLock);
    queue.clear();
}

void BSDAsyncSocket::setGreeting(std::string frame) {
    const std::lock_guard hold(queueLock);
    greeting = std::move(frame);
}

void BSDAsyncSocket::sendLoop() {
    std::unique_lock hold(queueLock);
    while (queued.wait(hold, ending.get_token(), [this] { return !queue.empty(); }) && !ending.stop_requested()) {
        hold.unlock();
        connect();
        hold.lock();
        if (queue.empty()) continue;
        const std::string frame = std::move(queue.front()), introduction = greeting;
        queue.pop_front();
        hold.unlock();
        send(introduction, frame);
        hold.lock();
    }
}

void BSDAsyncSocket::send(const std::string& introduction, const std::string& frame) {
    std::shared_ptr<Link> current;
    {
        const std::lock_guard hold(linkLock);
        if (link && link->open) current = link;
    }
    // Without a server the frame is lost: who needs the answer asks again.
    if (!current) return;
    if (!networkReachability()) connected = false;
    const bool arrived =
        (!std::exchange(current->fresh, false) || current->send(introduction)) && current->send(frame);
    if (!arrived) drop(current);
}

// --- Receiving ---

void BSDAsyncSocket::receiveLoop() {
    std::array<char, 8192> chunk;
    for (;;) {
        std::shared_ptr<Link> current;
        {
            std::unique_lock hold(linkLock);
            if (!linked.wait(hold, ending.get_token(), [this] { return link && link->open; })) return;
            current = link;
        }
        // A new one for each connection, so that the rest of an old one's last frame is forgotten.
        FrameCutter cutter;
        while (!cutter.isBroken()) {
            const ssize_t received = ::recv(current->descriptor, chunk.data(), chunk.size(), 0);
            if (received < 0 && errno == EINTR) continue;
            if (received <= 0) break;
            cutter.append({chunk.data(), size_t(received)});
            while (const auto frame = cutter.next()) receive(*frame);
        }
        if (cutter.isBroken()) engine::log("a frame with an impossible length: connection closed");
        drop(current);
    }
}

void BSDAsyncSocket::receive(const MessageFrame& frame) {
    const auto [messageClass, command, body] = frame;
    const uint32_t id = replyMessage(messageClass, command);
    if (messageClass < 1 || messageClass > lastClass || command > lastCommand) {
        engine::log("unknown message [%d, %d] dropped", messageClass, command);
        return;
    }
    const auto text = frame.text();
    if (!text) engine::log("decompress error [command=%d, len=%zu]", id, body.size());

    const auto json = engine::make<JsonObject>();
    if (!text || text->empty()) {
        engine::log("recv: empty");
    } else {
        if (text->size() > longestLoggedText || isConfidential(messageClass)) {
            engine::log("recv[%d, %d]: %zu bytes", messageClass, command, text->size());
        } else {
            engine::log("recv[%d, %d]: %s", messageClass, command, text->c_str());
        }
        json->parseJson(*text);
    }
    BWPostMessage(id, json);
}

// --- Connecting ---

bool BSDAsyncSocket::connect() {
    const std::lock_guard hold(connecting);
    if (connected) return true;
    // A clock that was set back must not keep the player waiting.
    const int64_t passed = engine::Clock::seconds() - lastFailure;
    if (passed >= 0 && passed < secondsBetweenRounds) return false;
    if (!networkReachability()) return false;

    onDisconnect();
    if (tryHosts()) {
        if (SocialInfo::hasFriendsData()) NpcMgr::singleton()->setNetState(_netWorkOnline);
        return true;
    }
    if (!ending.stop_requested()) BWPostMessage(messageExitGameByDisCon);
    lastFailure = engine::Clock::seconds();
    return false;
}

bool BSDAsyncSocket::tryHosts() {
    const auto hosts = ServerConfig::singleton()->getVecHostInfo();
    // A random start spreads the players over the servers.
    const size_t first = engine::random32();
    for (size_t turn = 0; turn < hosts.size() && !ending.stop_requested(); ++turn) {
        const auto& [host, port] = hosts[(first + turn) % hosts.size()];
        if (tryHost(host, port)) return true;
    }
    return false;
}

bool BSDAsyncSocket::tryHost(const std::string& host, int32_t port) {
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found) != 0) return false;
    const std::unique_ptr<addrinfo, decltype(&::freeaddrinfo)> addresses(found, &::freeaddrinfo);
    for (const addrinfo* address = found; address; address = address->ai_next) {
        if (tryAddress(*address)) return true;
    }
    return false;
}

bool BSDAsyncSocket::tryAddress(const addrinfo& address) {
    const int descriptor = ::socket(address.ai_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    if (descriptor < 0) return false;
    const auto attempt = std::make_shared<Link>(descriptor);
    {
        // From here on others can close it and so end a long wait.
        const std::lock_guard hold(linkLock);
        if (ending.stop_requested()) return false;
        link = attempt;
    }
    if (!attempt->connect(address)) {
        drop(attempt);
        return false;
    }
    {
        const std::lock_guard hold(linkLock);
        if (link != attempt) return false;
        attempt->open = true;
        connected = true;
    }
    linked.notify_one();
    return true;
}

void BSDAsyncSocket::onDisconnect() {
    const std::lock_guard hold(linkLock);
    connected = false;
    if (link) link->close();
    link.reset();
}

void BSDAsyncSocket::drop(const std::shared_ptr<Link>& lost) {
    const std::lock_guard hold(linkLock);
    lost->close();
    if (link != lost) return;
    connected = false;
    link.reset();
}
