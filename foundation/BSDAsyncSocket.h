#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <stop_token>
#include <string>
#include <string_view>
#include <thread>

struct MessageFrame;
struct addrinfo;

// The wire to the game server. Any thread queues a message; the send thread connects when there is something to
// send, and the receive thread posts each reply on the message bus under class + 256 x command. It never knows
// what a message means, and costs nothing while nobody speaks.
class BSDAsyncSocket {
public:
    static BSDAsyncSocket* singleton();

    BSDAsyncSocket();
    ~BSDAsyncSocket();

    // 0, or the error that kept a thread from starting.
    int32_t startSendRecvThread();

    // Queues a JSON text. Without a connection and a network the player is told, and the message is dropped.
    void writeData(std::string_view text, int32_t messageClass, int32_t command);
    // Forgets what is still queued.
    void clearSendBuffer();
    // A frame with which each new connection begins, before what is queued: it says whose it is, since the player logs
    // in only once. An empty one for none.
    void setGreeting(std::string frame);

    // Whether there is a connection now. Tries the servers of the list in use, and blocks meanwhile; after a round
    // in which none answered it waits five seconds before the next.
    bool connect();
    // Closes the connection; the next message opens a new one.
    void onDisconnect();

    // Connected to a server.
    bool getNetWorkState() const { return connected; }
    // The device is online.
    bool networkReachability() const;

    // Tells the player that no server answers.
    void canotConnectSysAlarm();

private:
    struct Link;

    void sendLoop();
    void receiveLoop();
    // On a new connection the introduction goes first.
    void send(const std::string& introduction, const std::string& frame);
    static void receive(const MessageFrame& frame);

    bool tryHosts();
    bool tryHost(const std::string& host, int32_t port);
    bool tryAddress(const addrinfo& address);
    // Closes a connection, and forgets it unless another one has taken its place.
    void drop(const std::shared_ptr<Link>& lost);

    std::stop_source ending;
    std::atomic<bool> connected = false;

    std::mutex queueLock;
    std::condition_variable_any queued;
    std::deque<std::string> queue;
    std::string greeting;

    // Held for a whole attempt, so that two threads never connect at once.
    std::mutex connecting;
    int64_t lastFailure;

    // Held for moments only, never during a call that waits.
    std::mutex linkLock;
    std::condition_variable_any linked;
    std::shared_ptr<Link> link;

    std::thread sender, receiver;
};
