/*
 * Finds and reads the models of an asset in the background before they are asked for. Begin starts
 * a Search, which follows names from file to file, and returns the owner of a batch; the list here
 * only holds weak pointers to it. The search hands over its models through a promise, and Take
 * waits for that promise and moves single models out.
 */
#include "engine/assets/ModelsAhead.h"

#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"

namespace Ashvane::Engine {

namespace {

// Finds the models in the texts of authored files: each name there that is an address may be a part of the asset.
class Search {
public:
    Search(const ModelsAhead::Catalogues& catalogues, std::set<std::string, std::less<>> known)
        : m_Catalogues(catalogues), m_Known(std::move(known)) {}

    void Visit(std::string_view address) {
        // Addresses that are loaded or visited end here, so files that name each other don't
        // recurse forever.
        if (m_Known.contains(address)) return;
        for (const auto& catalogue : m_Catalogues) {
            const Catalogue::Entry* const entry = catalogue->Find(address);
            if (entry == nullptr) continue;
            m_Known.emplace(address);
            // The first catalogue that knows the address wins.
            return Read(catalogue->PathOf(*entry), entry->Kind);
        }
    }

    ModelsAhead::Models Found;

private:
    void Read(const std::string& path, std::string_view kind) {
        const bool isModel = kind == "model";
        if (!isModel && !path.ends_with(".json")) return;
        // A file that can't be read counts as empty: it holds no names, and as a model it fails
        // and is left out.
        const std::string bytes = Files::TryRead(path).Bytes.value_or("");
        std::string mistake;
        if (!isModel) return VisitNames(bytes);
        if (ModelData model; ReadModel(bytes, model, mistake)) Found.emplace(path, std::move(model));
    }

    void VisitNames(std::string_view text) {
        // Takes every quoted string, keys too. In "a":"b" it visits a, continues behind its
        // closing quote, and then visits b.
        for (std::size_t begin = text.find('"'); begin != text.npos; begin = text.find('"', begin)) {
            const std::size_t end = text.find('"', ++begin);
            if (end == text.npos) return;
            Visit(text.substr(begin, end - begin));
            begin = end + 1;
        }
    }

    const ModelsAhead::Catalogues& m_Catalogues;
    std::set<std::string, std::less<>> m_Known;
};

}  // namespace

std::shared_ptr<const void> ModelsAhead::Begin(const Catalogues& catalogues, std::string_view address,
                                               std::set<std::string, std::less<>> loaded) {
    const auto found = std::make_shared<std::promise<Models>>();
    const auto batch = std::make_shared<Batch>(found->get_future());
    PerWorld<BackgroundWork>().Start([catalogues, address = std::string(address), loaded = std::move(loaded), found] {
        Search search(catalogues, loaded);
        search.Visit(address);
        found->set_value(std::move(search.Found));
        return Nothing();
    });
    std::erase_if(m_Batches, [](const auto& each) { return each.expired(); });
    m_Batches.push_back(batch);
    return batch;
}

std::optional<ModelData> ModelsAhead::Take(const std::string& path) {
    for (const std::weak_ptr<Batch>& each : m_Batches) {
        const std::shared_ptr<Batch> batch = each.lock();
        if (batch == nullptr) continue;
        // Blocks until the search is done. The future is invalid afterwards, so later calls go
        // straight to Found.
        if (batch->Reading.valid()) batch->Found = batch->Reading.get();
        // Moves the model out, so each is handed out once per batch.
        if (auto found = batch->Found.extract(path)) return std::move(found.mapped());
    }
    return std::nullopt;
}

}  // namespace Ashvane::Engine
