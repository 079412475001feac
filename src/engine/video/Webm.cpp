/*
 * Lists the packets of a .webm file held in memory, using the parser of libwebm. ReadWebm feeds
 * the parser from Bytes, and the parser reports what it finds to Collector. Info and track entries
 * set the unit of time and the chosen tracks. Each block then prepares m_Packet and m_Packets, and
 * OnFrame completes the packet with its place in the file. Frames aren't copied, so the offsets
 * are only of use with the same bytes.
 */
#include "engine/video/Webm.h"

#include <fmt/format.h>
#include <webm/callback.h>
#include <webm/webm_parser.h>

#include <algorithm>
#include <cstring>
#include <exception>
#include <optional>

namespace Ashvane::Engine {

namespace {

using webm::Status;

// Follows the contract of webm::Reader: completed when all wanted bytes were there, partial when
// only some were, end of file when none were. With 10 bytes left, a request for 16 gives 10 and
// kOkPartial, and the next one gives 0 and kEndOfFile.
class Bytes : public webm::Reader {
public:
    explicit Bytes(std::string_view bytes) : m_Bytes(bytes) {}

    Status Read(std::size_t wanted, std::uint8_t* into, std::uint64_t* read) override {
        // Skip moves m_Position, so the start of the copy is kept first.
        const std::size_t from = m_Position;
        const Status status = Skip(wanted, read);
        if (*read > 0) std::memcpy(into, m_Bytes.data() + from, std::size_t(*read));
        return status;
    }
    Status Skip(std::uint64_t wanted, std::uint64_t* skipped) override {
        *skipped = std::min<std::uint64_t>(wanted, m_Bytes.size() - m_Position);
        m_Position += std::size_t(*skipped);
        if (*skipped == wanted) return Status(Status::kOkCompleted);
        return Status(*skipped > 0 ? Status::kOkPartial : Status::kEndOfFile);
    }
    std::uint64_t Position() const override { return m_Position; }

private:
    std::string_view m_Bytes;
    std::size_t m_Position = 0;
};

class Collector : public webm::Callback {
public:
    Collector(std::string_view file, Webm& into) : m_File(file), m_Into(into) {}

private:
    static Status Done() { return Status(Status::kOkCompleted); }

    // Skips texts and values that claim to be longer than the file, since reading them would waste memory. Containers
    // may be longer: the file may be truncated.
    Status OnElementBegin(const webm::ElementMetadata& element, webm::Action* action) override {
        const bool holdsOthers =
            element.id == webm::Id::kSegment || element.id == webm::Id::kCluster || element.id == webm::Id::kBlockGroup;
        // An unknown size is stored as the largest 64-bit number, which would otherwise count as
        // too long.
        const bool tooLong = element.size != webm::kUnknownElementSize && element.size > m_File.size();
        *action = tooLong && !holdsOthers ? webm::Action::kSkip : webm::Action::kRead;
        return Done();
    }

    Status OnInfo(const webm::ElementMetadata&, const webm::Info& info) override {
        // The scale is in nanoseconds: 1000000 makes a unit of 0.001 s, and a duration of 12500
        // units is 12.5 s. Without a duration, Length stays 0 and VideoClip::Load uses the time of
        // the last picture.
        m_Unit = double(info.timecode_scale.value()) * 1e-9;
        if (info.duration.is_present()) m_Into.Length = float(info.duration.value() * m_Unit);
        return Done();
    }

    Status OnTrackEntry(const webm::ElementMetadata&, const webm::TrackEntry& track) override {
        const std::uint64_t number = track.track_number.value();
        // The first track of each type wins, even if its codec can't be played; VideoClip checks
        // that. The number is kept because blocks name their track by it.
        if (track.track_type.value() == webm::TrackType::kVideo && !m_Pictures) {
            m_Pictures = number;
            m_Into.PictureCodec = track.codec_id.value();
        } else if (track.track_type.value() == webm::TrackType::kAudio && !m_Sounds) {
            m_Sounds = number;
            m_Into.SoundCodec = track.codec_id.value();
            const auto& headers = track.codec_private.value();
            m_Into.SoundHeaders.assign(headers.begin(), headers.end());
        }
        return Done();
    }

    Status OnClusterBegin(const webm::ElementMetadata&, const webm::Cluster& cluster, webm::Action* action) override {
        m_ClusterTime = cluster.timecode.value();
        *action = webm::Action::kRead;
        return Done();
    }
    Status OnSimpleBlockBegin(const webm::ElementMetadata&, const webm::SimpleBlock& block,
                              webm::Action* action) override {
        return Begin(block, block.is_key_frame, action);
    }
    Status OnBlockBegin(const webm::ElementMetadata&, const webm::Block& block, webm::Action* action) override {
        // The header of a Block, unlike that of a SimpleBlock, has no key frame flag. Marking it
        // as not key is harmless to the picture: VideoPlayer::DecodeTo just has one place fewer to
        // skip to.
        return Begin(block, false, action);
    }
    Status Begin(const webm::Block& block, bool key, webm::Action* action) {
        // Block times are relative to their cluster and may be negative, hence the sum in double
        // rather than unsigned numbers. Cluster 5000 and block 40 with a unit of 0.001 s give 5.04
        // s.
        const double time = (double(m_ClusterTime) + block.timecode) * m_Unit;
        m_Packet = {float(time), 0, 0, key};
        // A track that wasn't found is an empty optional, which equals no number. Blocks of other
        // tracks are skipped, so OnFrame isn't called for them and can rely on m_Packets.
        m_Packets = m_Pictures == block.track_number ? &m_Into.Pictures
                    : m_Sounds == block.track_number ? &m_Into.Sounds
                                                     : nullptr;
        *action = m_Packets != nullptr ? webm::Action::kRead : webm::Action::kSkip;
        return Done();
    }
    Status OnFrame(const webm::FrameMetadata& frame, webm::Reader* reader, std::uint64_t* left) override {
        // Compares the size with what is left after the position, since adding the two could
        // overflow. A frame that the end of the file cuts off isn't listed.
        const bool whole = frame.position <= m_File.size() && frame.size <= m_File.size() - frame.position;
        // The parser may call again for the same frame with fewer bytes left, so only the first
        // call adds the packet.
        if (whole && *left == frame.size) {
            m_Packet.Offset = std::size_t(frame.position);
            m_Packet.Size = std::size_t(frame.size);
            m_Packets->push_back(m_Packet);
        }
        // The bytes must be consumed even though they aren't needed, or the parser couldn't get to
        // the next element.
        return Skip(reader, left);
    }

    const std::string_view m_File;
    Webm& m_Into;
    double m_Unit = 1e-3;  // seconds per unit of time in the file
    std::uint64_t m_ClusterTime = 0;
    std::optional<std::uint64_t> m_Pictures, m_Sounds;  // numbers of the chosen tracks
    Webm::Packet m_Packet;
    std::vector<Webm::Packet>* m_Packets = nullptr;
};

}  // namespace

std::string ReadWebm(std::string_view file, Webm& into) {
    Bytes bytes(file);
    Collector collector(file, into);
    webm::WebmParser parser;
    Status status(Status::kOkPartial);
    try {
        while (status.code == Status::kOkPartial) status = parser.Feed(&collector, &bytes);
    } catch (const std::exception& error) {
        // Packets found before the error stay in `into`, which lets a truncated film play.
        return fmt::format("byte {}: {}", bytes.Position(), error.what());
    }
    if (status.completed_ok()) return {};
    const char* const mistake = status.code == Status::kEndOfFile ? "the file is cut off" : "this is no .webm file";
    return fmt::format("byte {}: {}", bytes.Position(), mistake);
}

}  // namespace Ashvane::Engine
