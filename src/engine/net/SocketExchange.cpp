#include "engine/net/SocketExchange.h"

#include <utility>

#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

void SocketExchange::Open() {
    std::lock_guard lock(m_Lock);
    m_News.Opened = true;
    Post();
}

void SocketExchange::Receive(SocketPacket packet) {
    std::lock_guard lock(m_Lock);
    m_News.Packets.push_back(std::move(packet));
    Post();
}

void SocketExchange::End(std::string reason) {
    std::lock_guard lock(m_Lock);
    m_News.Ended = true;
    m_News.Reason = std::move(reason);
    Post();
}

void SocketExchange::Post() {
    if (m_GivenUp || std::exchange(m_Posted, true)) return;
    MainThread::Post(m_Hear);
}

std::vector<SocketPacket> SocketExchange::TakeSent() {
    std::lock_guard lock(m_Lock);
    return std::exchange(m_Sent, {});
}

bool SocketExchange::GivenUp() const {
    std::lock_guard lock(m_Lock);
    return m_GivenUp;
}

void SocketExchange::WakeBy(std::function<void()> wake) {
    std::lock_guard lock(m_Lock);
    m_Wake = std::move(wake);
}

SocketExchange::News SocketExchange::Take() {
    std::lock_guard lock(m_Lock);
    m_Posted = false;
    return std::exchange(m_News, {});
}

void SocketExchange::Send(SocketPacket packet) {
    std::lock_guard lock(m_Lock);
    m_Sent.push_back(std::move(packet));
    if (m_Wake) m_Wake();
}

void SocketExchange::GiveUp() {
    std::lock_guard lock(m_Lock);
    m_GivenUp = true;
    if (m_Wake) m_Wake();
}

}  // namespace Ashvane::Engine
