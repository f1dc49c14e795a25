#pragma once

#include <curl/curl.h>

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>

#include "core/net/HttpTransfer.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/TaskSource.h"

namespace Marrowvale {

// A request in progress. Until it's done, only the worker's thread may use this object, but any thread may set
// isCancelled.
class HttpTransfer {
public:
    HttpTransfer(HttpRequest request, std::shared_ptr<HttpProgress> progress)
        : request(std::move(request)), progress(std::move(progress)) {}
    HttpTransfer(const HttpTransfer&) = delete;
    ~HttpTransfer();

    HttpResponse response;
    Platform::TaskSource<> done;
    std::atomic<bool> isCancelled = false;

private:
    friend class HttpWorker;

    CURL* Open();
    void Close(CURLcode result);
    void TakeHeader(std::string_view line);
    bool TakeBody(std::string_view bytes);
    bool OpenFile();

    HttpRequest request;
    std::shared_ptr<HttpProgress> progress;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    char curlError[CURL_ERROR_SIZE] = {};
    int file = -1;
    int64_t alreadyThere = 0;  // the file's size before this transfer
    bool continues = false;    // true if the response contains only the rest of the file
    std::string failure;
};

// Runs all HTTP transfers of an engine in parallel on one thread, and reuses connections.
class HttpWorker : public AutoCreateManager<HttpWorker> {
public:
    ~HttpWorker() override;

    // A transfer in progress. The constructor starts the transfer. The destructor cancels it, unless it is already
    // done.
    class Running {
    public:
        Running(HttpWorker& worker, std::shared_ptr<HttpTransfer> transfer);
        Running(const Running&) = delete;
        ~Running();

    private:
        Platform::Ref<HttpWorker> worker;
        std::shared_ptr<HttpTransfer> transfer;
    };

    void OnDestroyed() override { Stop(); }

    // Blocks until all transfers are done. Call this if you advance the engine's clock manually, because transfers take
    // real time.
    void Settle();

protected:
    void OnManagerCreated() override;

private:
    void Stop();
    void Work();
    void TakeNewTransfers();
    void DropCancelled();
    void FinishDone();
    void Remove(size_t index, std::optional<CURLcode> result);

    CURLM* multi = nullptr;
    std::optional<MainThreadDispatcher> dispatcher;
    std::thread thread;
    std::atomic<bool> isStopping = false;

    std::mutex mutex;
    std::condition_variable settled;
    int underWay = 0;  // the number of transfers that aren't done yet, including new ones
    std::vector<std::shared_ptr<HttpTransfer>> newTransfers;
    std::vector<std::shared_ptr<HttpTransfer>> transfers;  // used only by the worker's thread
};

}  // namespace Marrowvale
