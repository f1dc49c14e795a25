#include "core/net/HttpTransfer.h"

#include "core/net/HttpWorker.h"

namespace Marrowvale {

Platform::Task<HttpResponse> Fetch(Platform::Engine& engine, HttpRequest request,
                                   std::shared_ptr<HttpProgress> progress) {
    HttpWorker* worker = HttpWorker::Instance(engine);
    if (!worker) co_return HttpResponse{.error = "the program is quitting"};
    const auto transfer = std::make_shared<HttpTransfer>(std::move(request), std::move(progress));
    const HttpWorker::Running running(*worker, transfer);
    co_await transfer->done.Wait();
    co_return std::move(transfer->response);
}

}  // namespace Marrowvale
