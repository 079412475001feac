/*
 * Turns the bytes of a .glb file into a ModelData, or into a text that says why it can't.
 * ReadModel checks the nesting of the JSON, lets tinygltf parse the file, and hands the result to
 * ModelReader, which appends to the model's lists and throws at the first fault. Nodes are read
 * first, because skins and clips translate node numbers through the table made there. Checks that
 * need several finished lists, and the bounds, come last.
 */
#include <fmt/format.h>
#include <tiny_gltf.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <optional>
#include <span>

#include "engine/assets/Model.h"
#include "engine/base/Error.h"
#include "engine/data/Nesting.h"

// The only source that includes the .glb library.

namespace Ashvane::Engine {

namespace {

using Bytes = MeshPart::Bytes;

// Flipping x turns the file's handedness into the other one. A rotation then keeps x and w and
// negates y and z: a quarter turn about y, (0, 0.707, 0, 0.707), becomes the opposite turn (0,
// -0.707, 0, 0.707).
Vector3 Mirrored(Vector3 v) { return {-v.x, v.y, v.z}; }
Quaternion Mirrored(Quaternion q) { return {q.x, -q.y, -q.z, q.w}; }

// Reads one file. Throws an Error for faulty data; its text becomes the mistake.
class ModelReader {
public:
    // Both references must outlive the reader. The model must start empty, since ReadNodes
    // compares its number of nodes with that of the file.
    ModelReader(const tinygltf::Model& file, ModelData& model) : m_File(file), m_Model(model) {}

    void Read() {
        // Fills m_Indices, without which ReadSkin and ReadClip would find every joint and target
        // missing.
        ReadNodes();
        ReadMaterials();
        for (const tinygltf::Mesh& mesh : m_File.meshes) ReadMesh(mesh);
        for (const tinygltf::Skin& skin : m_File.skins) ReadSkin(skin);
        for (const tinygltf::Animation& clip : m_File.animations) ReadClip(clip);
        // Needs all meshes and skins. It must also precede FindReach, which uses the mesh numbers
        // of nodes without checking them again.
        CheckNodes();
        FindReach();
    }

private:
    static constexpr std::size_t MostValues = 4'000'000;  // positions, indices, keys of clips... of one file

    // The raw numbers of one accessor. Its range has been checked against the buffer.
    struct Values {
        // Points into the buffer of the parsed file, so it is only valid while that file exists.
        const unsigned char* First;
        std::size_t Count, Stride;
        int Width, Kind;  // numbers per value, and their component type
        bool Normalized;

        // Normalized integers are divided by the largest value of their type, so an unsigned byte
        // of 51 gives 0.2. Other integers keep their value as a float.
        float Number(std::size_t index, int part) const {
            const unsigned char* at = First + index * Stride;
            switch (Kind) {
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                    return float(at[part]) / (Normalized ? 255.0f : 1.0f);
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                    return float(As<std::uint16_t>(at, part)) / (Normalized ? 65535.0f : 1.0f);
                case TINYGLTF_COMPONENT_TYPE_BYTE:
                    return float(As<std::int8_t>(at, part)) / (Normalized ? 127.0f : 1.0f);
                case TINYGLTF_COMPONENT_TYPE_SHORT:
                    return float(As<std::int16_t>(at, part)) / (Normalized ? 32767.0f : 1.0f);
                default:
                    return As<float>(at, part);
            }
        }
        // Indices stay integers here, because a float can't tell all whole numbers above
        // 16,777,216 apart. Normalized plays no part.
        std::uint32_t Whole(std::size_t index, int part) const {
            const unsigned char* at = First + index * Stride;
            switch (Kind) {
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                    return at[part];
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                    return As<std::uint16_t>(at, part);
                default:
                    return As<std::uint32_t>(at, part);
            }
        }
        // Copies the bytes, because a value in the buffer needn't be aligned for its type and
        // couldn't be read through a cast pointer then.
        template <class T> static T As(const unsigned char* at, int part) {
            T value;
            std::memcpy(&value, at + std::size_t(part) * sizeof(T), sizeof(T));
            return value;
        }
    };

    // Turns a number from the file into a checked reference. tinygltf stores -1 for a reference
    // that is absent, so that fails too; callers with an optional reference test for it first.
    template <class T> static const T& At(const std::vector<T>& list, int index, std::string_view what) {
        if (index < 0 || std::size_t(index) >= list.size()) throw Error(fmt::format("{} {} is missing", what, index));
        return list[std::size_t(index)];
    }

    // Many parts may name the same data, and many nodes the same mesh, so that a small file fills the memory.
    void Count(std::size_t values) {
        // The sum runs over the whole file, and data that is named twice counts twice. A value
        // counts once whatever its width, so a matrix adds 1, not 16.
        m_Values += values;
        if (m_Values > MostValues) throw Error(fmt::format("it has more than {} values", MostValues));
    }

    // All access to buffers goes through here. The caller states how many numbers a value must
    // have, and gets a view without a copy. An accessor without a buffer view fails in At, as its
    // view number is -1.
    Values Get(int accessorIndex, int width) {
        const tinygltf::Accessor& accessor = At(m_File.accessors, accessorIndex, "accessor");
        const tinygltf::BufferView& view = At(m_File.bufferViews, accessor.bufferView, "buffer view");
        const tinygltf::Buffer& buffer = At(m_File.buffers, view.buffer, "buffer");
        const int partSize = tinygltf::GetComponentSizeInBytes(std::uint32_t(accessor.componentType));
        const int stride = accessor.ByteStride(view);
        if (accessor.sparse.isSparse) throw Error(fmt::format("accessor {} is sparse", accessorIndex));
        if (tinygltf::GetNumComponentsInType(std::uint32_t(accessor.type)) != width || partSize <= 0 || stride <= 0) {
            throw Error(fmt::format("accessor {} has the wrong type", accessorIndex));
        }
        const std::size_t start = view.byteOffset + accessor.byteOffset, size = buffer.data.size();
        const std::size_t value = std::size_t(partSize) * std::size_t(width);
        // The last value needs only its own size, not a full stride: 3 positions of 12 bytes at a
        // stride of 16 take 2 * 16 + 12 = 44 bytes. The first two tests keep size - start from
        // wrapping around and bound the count before it is multiplied.
        if (start > size || accessor.count > size ||
            (accessor.count > 0 && (accessor.count - 1) * std::size_t(stride) + value > size - start)) {
            throw Error(fmt::format("accessor {} reaches beyond its data", accessorIndex));
        }
        // Counted before the callers allocate their lists, so the limit stops a large list in
        // time.
        Count(accessor.count);
        return {buffer.data.data() + start, accessor.count,     std::size_t(stride), width,
                accessor.componentType,     accessor.normalized};
    }

    // Leaves x as it is in the file, since scales and normals come through here as well as
    // positions. Whoever needs mirrored values applies Mirrored to the result.
    std::vector<Vector3> Vectors(int accessor) {
        const Values values = Get(accessor, 3);
        std::vector<Vector3> out(values.Count);
        for (std::size_t i = 0; i < out.size(); i++) {
            out[i] = {values.Number(i, 0), values.Number(i, 1), values.Number(i, 2)};
        }
        return out;
    }

    // Colours and weights: values from 0 to 1, stored as bytes.
    std::vector<Bytes> Fractions(int accessor) {
        // Colours may have three or four numbers. Any other type is taken as four here, and Get
        // then rejects it.
        const int width = At(m_File.accessors, accessor, "accessor").type == TINYGLTF_TYPE_VEC3 ? 3 : 4;
        const Values values = Get(accessor, width);
        // Filled with 255 so that a colour of three numbers ends up opaque.
        std::vector<Bytes> out(values.Count, Bytes{255, 255, 255, 255});
        for (std::size_t i = 0; i < out.size(); i++) {
            for (int part = 0; part < width; part++) {
                // Clamped first, because a value outside 0 to 1 wouldn't fit the byte. Rounding
                // makes 0.5 into 128, from 127.5.
                out[i][std::size_t(part)] = std::uint8_t(std::lround(Clamp01(values.Number(i, part)) * 255));
            }
        }
        return out;
    }

    // These are places in a skin's list of joints, not node numbers. A mesh doesn't know its skin,
    // only a node joins the two, so CheckNodes compares them with the number of joints later.
    std::vector<Bytes> JointIndices(int accessor) {
        const Values values = Get(accessor, 4);
        std::vector<Bytes> out(values.Count);
        for (std::size_t i = 0; i < out.size(); i++) {
            for (int part = 0; part < 4; part++) {
                const std::uint32_t joint = values.Whole(i, part);
                if (joint > 255) throw Error("a skin has more than 256 joints");
                out[i][std::size_t(part)] = std::uint8_t(joint);
            }
        }
        return out;
    }

    // Parents first, children in the order of the file.
    void ReadNodes() {
        const int count = int(m_File.nodes.size());
        std::vector<bool> isChild(std::size_t(count), false);
        for (const tinygltf::Node& node : m_File.nodes) {
            for (const int child : node.children) {
                // Called only for its range check, which the write to isChild below relies on.
                At(m_File.nodes, child, "node");
                isChild[std::size_t(child)] = true;
            }
        }
        m_Indices.assign(std::size_t(count), -1);
        // Starts from the nodes that are nobody's child; ReadNode adds everything below them.
        for (int i = 0; i < count; i++) {
            if (!isChild[std::size_t(i)]) ReadNode(i, -1, 1);
        }
        // A ring of nodes has no root and is never reached. If nodes 0 and 1 name each other as
        // children, nothing is read, and 0 differs from 2.
        if (int(m_Model.Nodes.size()) != count) throw Error("the nodes are no tree");
    }

    void ReadNode(int index, int parent, std::size_t depth) {
        // A second visit means that the node has two parents or is listed twice.
        if (m_Indices[std::size_t(index)] >= 0) throw Error("the nodes are no tree");
        // Bounds this recursion, and with it the one in ToModel.
        if (depth > DeepestNesting) throw Error(fmt::format("nodes are nested more than {} deep", DeepestNesting));
        const tinygltf::Node& node = m_File.nodes[std::size_t(index)];
        // The order can differ from the file's: if node 1 is the parent of node 0, node 1 gets
        // index 0 and node 0 gets index 1. A parent's index is always lower than its children's.
        const int added = m_Indices[std::size_t(index)] = int(m_Model.Nodes.size());
        // Mesh and skin keep the file's numbers, which fit because ReadMesh and ReadSkin each add
        // one entry per entry of the file. Their range is checked in CheckNodes.
        m_Model.Nodes.push_back({node.name, parent, RestOf(node), node.mesh, node.skin});
        for (const int child : node.children) ReadNode(child, added, depth + 1);
    }

    // Mirrors the position and the rotation. Scale runs along the axes and has no side, so it
    // stays. A part that the node leaves out keeps the default of Pose.
    static Pose RestOf(const tinygltf::Node& node) {
        if (!node.matrix.empty()) throw Error(fmt::format("node \"{}\" has a matrix in place of a pose", node.name));
        Pose rest;
        const auto part = [](const std::vector<double>& list, std::size_t i) { return float(list[i]); };
        if (const auto& t = node.translation; t.size() == 3) rest.Position = {-part(t, 0), part(t, 1), part(t, 2)};
        if (const auto& s = node.scale; s.size() == 3) rest.Scale = {part(s, 0), part(s, 1), part(s, 2)};
        if (const auto& r = node.rotation; r.size() == 4) {
            rest.Rotation = Normalize(Mirrored(Quaternion{part(r, 0), part(r, 1), part(r, 2), part(r, 3)}));
        }
        return rest;
    }

    void ReadMaterials() {
        for (const tinygltf::Material& material : m_File.materials) {
            const std::vector<double>& tint = material.pbrMetallicRoughness.baseColorFactor;
            // One entry for each material of the file, in its order, so that the material number
            // of a part needs no translation.
            m_Model.Materials.push_back({material.name, {}, material.alphaMode == "BLEND"});
            if (tint.size() == 4) {
                m_Model.Materials.back().Tint = {float(tint[0]), float(tint[1]), float(tint[2]), float(tint[3])};
            }
        }
    }

    void ReadMesh(const tinygltf::Mesh& mesh) {
        Mesh& made = m_Model.Meshes.emplace_back();
        made.Name = mesh.name;
        for (const tinygltf::Primitive& primitive : mesh.primitives) {
            // The mode is -1 when the file names none, and the default of the format is triangles.
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES && primitive.mode != -1) {
                throw Error(fmt::format("mesh \"{}\" isn't made of triangles", mesh.name));
            }
            made.Parts.push_back(ReadPart(primitive, mesh.name));
        }
    }

    MeshPart ReadPart(const tinygltf::Primitive& primitive, const std::string& mesh) {
        MeshPart part;
        part.Material = primitive.material;
        // A negative number means no material and is kept. Others are only checked here.
        if (part.Material >= 0) At(m_File.materials, part.Material, "material");
        // An attribute that the file lacks leaves its list empty, which the length check below
        // accepts.
        const auto read = [&](const char* name, auto&& reader) {
            const auto found = primitive.attributes.find(name);
            if (found != primitive.attributes.end()) reader(found->second);
        };
        read("POSITION", [&](int accessor) { part.Positions = Vectors(accessor); });
        read("NORMAL", [&](int accessor) { part.Normals = Vectors(accessor); });
        read("COLOR_0", [&](int accessor) { part.Colors = Fractions(accessor); });
        read("JOINTS_0", [&](int accessor) { part.Joints = JointIndices(accessor); });
        read("WEIGHTS_0", [&](int accessor) { part.Weights = Fractions(accessor); });
        const std::size_t count = part.Positions.size();
        for (const std::size_t other :
             {part.Normals.size(), part.Colors.size(), part.Joints.size(), part.Weights.size()}) {
            // A list is either empty or has one entry per position, so one vertex index serves all
            // of them. Normals without positions fail here as well.
            if (other != 0 && other != count) throw Error(fmt::format("mesh \"{}\" has lists of unequal length", mesh));
        }
        ReadIndices(primitive, part);
        return part;
    }

    void ReadIndices(const tinygltf::Primitive& primitive, MeshPart& part) {
        if (primitive.indices < 0) {
            // Without indices, each three positions in a row form a triangle: six positions give
            // 0, 1, 2 and 3, 4, 5.
            for (std::uint32_t i = 0; i < part.Positions.size(); i++) part.Indices.push_back(i);
        } else {
            const Values values = Get(primitive.indices, 1);
            part.Indices.resize(values.Count);
            for (std::size_t i = 0; i < values.Count; i++) part.Indices[i] = values.Whole(i, 0);
        }
        if (part.Indices.empty()) throw Error("a mesh without triangles");
        // Whoever walks the triangles can take three indices at a time and look up positions
        // unchecked. Seven indices fail, and so does index 4 in a part with four positions.
        if (part.Indices.size() % 3 != 0 ||
            std::ranges::any_of(part.Indices, [&](std::uint32_t i) { return i >= part.Positions.size(); })) {
            throw Error("a triangle lacks a corner");
        }
    }

    void ReadSkin(const tinygltf::Skin& skin) {
        Skin& made = m_Model.Skins.emplace_back();
        // Joints are file numbers of nodes and become indices into the model's nodes here.
        for (const int joint : skin.joints) made.Joints.push_back(At(m_Indices, joint, "joint"));
        // The format lets a skin omit its matrices, which then count as identity.
        made.InverseBinds.assign(made.Joints.size(), Identity4());
        if (skin.inverseBindMatrices < 0) return;
        const Values values = Get(skin.inverseBindMatrices, 16);
        if (values.Count < made.Joints.size()) throw Error(fmt::format("skin \"{}\" lacks matrices", skin.name));
        for (std::size_t i = 0; i < made.Joints.size(); i++) {
            // The file stores matrices column by column, so number 13 goes to M[1][3].
            for (int part = 0; part < 16; part++) made.InverseBinds[i].M[part % 4][part / 4] = values.Number(i, part);
        }
    }

    void ReadClip(const tinygltf::Animation& animation) {
        ModelClip& clip = m_Model.Clips.emplace_back();
        clip.Name = animation.name;
        std::map<int, int> rows;  // accessor of the times -> row
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            // Weights of morph targets aren't read, and a channel without a node has nothing to
            // move.
            if (channel.target_path == "weights" || channel.target_node < 0) continue;
            const tinygltf::AnimationSampler& sampler = At(animation.samplers, channel.sampler, "sampler");
            if (sampler.interpolation != "LINEAR") {
                throw Error(fmt::format("clip \"{}\" has keys that aren't linear", clip.Name));
            }
            // Channels with the same times share a row: inputs 5, 5, 7 give rows 0, 0, 1. The row
            // number is taken before ReadTimes appends that row, so the call must follow at once.
            const auto [row, isNew] = rows.try_emplace(sampler.input, int(clip.Rows.size()));
            if (isNew) ReadTimes(sampler.input, clip);
            const int node = At(m_Indices, channel.target_node, "node");
            ReadTrack(channel.target_path, sampler.output, {node, row->second, 0}, clip);
        }
        // Puts tracks of one row side by side, and keeps the order of the file among them.
        for (auto* tracks : {&clip.Positions, &clip.Rotations, &clip.Scales}) {
            std::ranges::stable_sort(*tracks, {}, &ModelClip::Track::Row);
        }
    }

    void ReadTimes(int accessor, ModelClip& clip) {
        const Values values = Get(accessor, 1);
        clip.Rows.push_back({int(clip.Times.size()), int(values.Count)});
        for (std::size_t i = 0; i < values.Count; i++) {
            const float time = values.Number(i, 0);
            // Times must rise strictly, so two keys never coincide. The comparisons are negated to
            // reject NaN too. The first key isn't compared, because Times.back() still belongs to
            // the row before it.
            if (!(time >= 0) || (i > 0 && !(time > clip.Times.back()))) {
                throw Error(fmt::format("clip \"{}\" has keys out of order", clip.Name));
            }
            clip.Times.push_back(time);
        }
        // Has to come before Times.back() below, which needs at least one time.
        if (values.Count == 0) throw Error(fmt::format("clip \"{}\" has a track without keys", clip.Name));
        clip.Length = std::max(clip.Length, clip.Times.back());
    }

    // Appends the values to the clip's shared lists, one for each key of the row, and notes in
    // FirstValue where they begin. Positions and scales share one list. ReadClip has skipped
    // weights, so of the format's paths only translation and scale reach the second branch.
    void ReadTrack(std::string_view path, int accessor, ModelClip::Track track, ModelClip& clip) {
        const auto count = std::size_t(clip.Rows[std::size_t(track.Row)].Count);
        if (path == "rotation") {
            const Values values = Get(accessor, 4);
            if (values.Count != count) throw Error(fmt::format("clip \"{}\" lacks values", clip.Name));
            track.FirstValue = int(clip.Quaternions.size());
            clip.Rotations.push_back(track);
            for (std::size_t i = 0; i < count; i++) {
                Quaternion value{values.Number(i, 0), values.Number(i, 1), values.Number(i, 2), values.Number(i, 3)};
                value = Normalize(Mirrored(value));
                // A quaternion and its negative are the same rotation. Choosing the sign nearer to
                // the key before makes blending between them take the short way: a dot product of
                // -0.9 becomes 0.9. The key before has already been adjusted, so this holds along
                // the whole track.
                if (i > 0 && Dot(value, clip.Quaternions.back()) < 0) value = {-value.x, -value.y, -value.z, -value.w};
                clip.Quaternions.push_back(value);
            }
        } else {
            const bool moves = path == "translation";
            const std::vector<Vector3> values = Vectors(accessor);
            if (values.size() != count) throw Error(fmt::format("clip \"{}\" lacks values", clip.Name));
            track.FirstValue = int(clip.Vectors.size());
            (moves ? clip.Positions : clip.Scales).push_back(track);
            for (const Vector3 value : values) clip.Vectors.push_back(moves ? Mirrored(value) : value);
        }
    }

    void CheckNodes() {
        for (const ModelNode& node : m_Model.Nodes) {
            if (node.Mesh >= 0) {
                // Counts the vertices again for each node that shows the mesh, so 50 nodes with a
                // mesh of 1,000 vertices add 50,000. This bounds the loop over vertices in
                // FindReach.
                for (const MeshPart& part : At(m_Model.Meshes, node.Mesh, "mesh").Parts) Count(part.Positions.size());
            }
            if (node.Skin < 0) continue;
            const std::size_t joints = At(m_Model.Skins, node.Skin, "skin").Joints.size();
            if (node.Mesh < 0) continue;
            for (const MeshPart& part : m_Model.Meshes[std::size_t(node.Mesh)].Parts) {
                for (const Bytes& indices : part.Joints) {
                    // All four indices must exist, even those whose weight is 0. A skin of three
                    // joints allows 0 to 2.
                    if (std::ranges::any_of(indices, [&](std::uint8_t joint) { return joint >= joints; })) {
                        throw Error(fmt::format("a vertex of \"{}\" follows a joint that isn't there", node.Name));
                    }
                }
            }
        }
    }

    // Figures store the bounds of all their clips in the file. For other models the bounds come from the vertices.
    void FindReach() {
        // Stays empty until the first point, so that the origin isn't included by accident. A
        // model without any points keeps its default Reach.
        std::optional<std::pair<Vector3, Vector3>> box;
        const auto include = [&](Vector3 point) {
            if (!box) box.emplace(point, point);
            auto& [low, high] = *box;
            low = {std::min(low.x, point.x), std::min(low.y, point.y), std::min(low.z, point.z)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y), std::max(high.z, point.z)};
        };
        for (std::size_t i = 0; i < m_Model.Nodes.size(); i++) {
            const ModelNode& node = m_Model.Nodes[i];
            if (node.Mesh < 0) continue;
            const tinygltf::Value& extras = m_File.meshes[std::size_t(node.Mesh)].extras;
            const tinygltf::Value reach = extras.Has("reach") ? extras.Get("reach") : tinygltf::Value();
            if (reach.IsArray() && reach.ArrayLen() == 2) {
                // Mirroring swaps which corner has the lower x: -1 and 2 become 1 and -2.
                // Including both points sorts them again.
                for (int corner = 0; corner < 2; corner++) include(Mirrored(VectorOf(reach.Get(corner))));
                continue;
            }
            // A skinned mesh is placed by its joints, and the format ignores the pose of its own
            // node.
            const Matrix4 toModel = node.Skin < 0 ? ToModel(int(i)) : Identity4();
            for (const MeshPart& part : m_Model.Meshes[std::size_t(node.Mesh)].Parts) {
                // Mirrored here because the parts keep the file's x, while the poses in toModel
                // are mirrored already.
                for (const Vector3 position : part.Positions) include(TransformPoint(toModel, Mirrored(position)));
            }
        }
        // Stored as centre and half size: from -2 to 4 gives 1 and 3.
        if (box) m_Model.Reach = {(box->first + box->second) * 0.5f, (box->second - box->first) * 0.5f};
    }

    static Vector3 VectorOf(const tinygltf::Value& value) {
        const auto part = [&](std::size_t i) {
            return value.IsArray() && i < value.ArrayLen() ? float(value.Get(i).GetNumberAsDouble()) : 0;
        };
        return {part(0), part(1), part(2)};
    }

    // Multiplies from the root down, so that the node's own pose applies to a point first and its
    // parents' poses after it.
    Matrix4 ToModel(int index) const {
        const ModelNode& node = m_Model.Nodes[std::size_t(index)];
        const Matrix4 own = FromPose(node.Rest.Position, node.Rest.Rotation, node.Rest.Scale);
        return node.Parent < 0 ? own : ToModel(node.Parent) * own;
    }

    const tinygltf::Model& m_File;
    ModelData& m_Model;
    std::vector<int> m_Indices;  // for each node of the file, its index in Model::Nodes
    std::size_t m_Values = 0;
};

// The part of a .glb file that the library reads by recursion.
std::string_view JsonOf(std::string_view glb) {
    // A .glb file has a header of 12 bytes, then the length and the type of the JSON chunk with 4
    // bytes each, then its text. A length beyond the end is cut off by substr.
    constexpr std::size_t sizeAt = 12, begin = 20;
    std::uint32_t size = 0;
    if (glb.size() <= begin) return {};
    std::memcpy(&size, glb.data() + sizeAt, sizeof size);
    return glb.substr(begin, size);
}

}  // namespace

// Expects an empty model. After a failure it may be partly filled and shouldn't be used; the
// mistake is only written then.
bool ReadModel(std::string_view glb, ModelData& into, std::string& mistake) {
    try {
        const std::string_view json = JsonOf(glb);
        // Has to happen before the library parses the text, since deep nesting could exhaust the
        // stack there. A result equal to the size means that no place was too deep.
        if (TooDeepAt(json) < json.size()) throw Error(fmt::format("nested more than {} deep", DeepestNesting));
        tinygltf::TinyGLTF library;
        library.SetFsCallbacks({});  // no access to further files
        // Nothing uses the pictures in these files, so they aren't decoded.
        library.SetImageLoader([](auto...) { return true; }, nullptr);
        tinygltf::Model file;
        std::string error, warning;
        const auto* bytes = reinterpret_cast<const unsigned char*>(glb.data());
        if (!library.LoadBinaryFromMemory(&file, &error, &warning, bytes, unsigned(glb.size()))) {
            throw Error(error.empty() ? "not a .glb file" : error);
        }
        ModelReader(file, into).Read();
        return true;
    } catch (const std::exception& error) {
        // Catches more than Error, so running out of memory in a list also becomes a mistake
        // instead of leaving this function.
        mistake = error.what();
        return false;
    }
}

}  // namespace Ashvane::Engine
