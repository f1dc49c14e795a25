#include "core/net/HttpWorker.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>

#include "core/net/ServerCertificate.h"
#include "core/util/Ascii.h"

namespace Marrowvale {

HttpTransfer::~HttpTransfer() { Close(CURLE_ABORTED_BY_CALLBACK); }

CURL* HttpTransfer::Open() {
    handle = curl_easy_init();
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, curlError);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_URL, request.url.c_str());
    const char* protocols = request.maxUntrustedBytes ? "https" : "http,https";
    set(CURLOPT_PROTOCOLS_STR, protocols);
    set(CURLOPT_REDIR_PROTOCOLS_STR, protocols);
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 32L);
    set(CURLOPT_QUICK_EXIT, 1L);  // when the program ends, don't wait for a name server
    set(CURLOPT_TIMEOUT, static_cast<long>(request.timeout));
    set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(request.patience));
    set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.patience));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    // Pass the authorities in SSL_CERT_FILE to libcurl, which unlike OpenSSL doesn't read this variable.
    if (const char* authorities = std::getenv("SSL_CERT_FILE")) set(CURLOPT_CAINFO, authorities);
    using PrepareTls = CURLcode (*)(CURL*, void*, void*);
    const PrepareTls prepareTls = [](CURL*, void* context, void*) {
        TrustServerCertificate(static_cast<SSL_CTX*>(context));
        return CURLE_OK;
    };
    set(CURLOPT_SSL_CTX_FUNCTION, prepareTls);

    if (request.method == "HEAD") {
        set(CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET") {
        set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
        // Remove the headers that libcurl adds by default.
        headers = curl_slist_append(curl_slist_append(headers, "Expect:"), "Content-Type:");
    }
    for (const auto& [name, value] : request.headers) {
        headers = curl_slist_append(headers, (name + (value.empty() ? ";" : ": " + value)).c_str());
    }
    struct stat status{};
    if (!request.file.empty() && stat(request.file.c_str(), &status) == 0 && status.st_size > 0) {
        alreadyThere = status.st_size;
        headers = curl_slist_append(headers, ("Range: bytes=" + std::to_string(alreadyThere) + "-").c_str());
    }
    set(CURLOPT_HTTPHEADER, headers);

    using Take = size_t (*)(char*, size_t, size_t, HttpTransfer*);
    const Take takeHeader = [](char* bytes, size_t, size_t count, HttpTransfer* self) {
        self->TakeHeader({bytes, count});
        return count;
    };
    const Take takeBody = [](char* bytes, size_t, size_t count, HttpTransfer* self) -> size_t {
        return self->TakeBody({bytes, count}) ? count : 0;
    };
    set(CURLOPT_HEADERFUNCTION, takeHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, takeBody);
    set(CURLOPT_WRITEDATA, this);
    return handle;
}

void HttpTransfer::Close(CURLcode result) {
    if (!handle) return;
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    // The file is opened when the first data arrives. If the response has no body, open the file now, so that it is
    // created or emptied.
    if (result == CURLE_OK && status < 400 && !request.file.empty() && file < 0 && !OpenFile())
        result = CURLE_WRITE_ERROR;
    if (file >= 0 && close(file) != 0 && failure.empty()) failure = std::strerror(errno);
    if (result == CURLE_OK && failure.empty()) {
        response.end = status >= 400 ? HttpResponse::End::ErrorStatus : HttpResponse::End::Success;
        if (status >= 400) response.error = "HTTP status " + std::to_string(status);
    } else {
        response.end = HttpResponse::End::NoResponse;
        response.error = !failure.empty() ? failure : *curlError ? curlError : curl_easy_strerror(result);
    }
    curl_easy_cleanup(std::exchange(handle, nullptr));
    curl_slist_free_all(headers);
}

void HttpTransfer::TakeHeader(std::string_view line) {
    if (line.starts_with("HTTP/")) response.headers.clear();  // after a redirect, a new response begins
    const size_t colon = line.find(':');
    if (colon == line.npos) return;
    response.headers[Utils::ToLowerAscii(Utils::Trimmed(line.substr(0, colon)))] =
        Utils::Trimmed(line.substr(colon + 1));
}

bool HttpTransfer::TakeBody(std::string_view bytes) {
    if (isCancelled) return false;
    long status = 0;
    curl_off_t length = -1;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    if (request.maxUntrustedBytes && response.body.size() + bytes.size() > *request.maxUntrustedBytes) {
        failure = "the response is too long";
        return false;
    }
    if (request.file.empty() || status >= 400) {
        response.body += bytes;
    } else {
        if (file < 0 && !OpenFile()) return false;
        for (std::string_view rest = bytes; !rest.empty();) {
            const ssize_t written = write(file, rest.data(), rest.size());
            if (written < 0) {
                failure = request.file.string() + ": " + std::strerror(errno);
                return false;
            }
            rest.remove_prefix(static_cast<size_t>(written));
        }
    }
    if (length > 0) progress->total = length + (continues ? alreadyThere : 0);
    progress->received += static_cast<int64_t>(bytes.size());
    return true;
}

bool HttpTransfer::OpenFile() {
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    continues =
        status == 206 && response.headers["content-range"].starts_with("bytes " + std::to_string(alreadyThere) + "-");
    if (status == 206 && !continues) {
        failure = "the server sent a different range than requested";
        return false;
    }
    file = open(request.file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | (continues ? O_APPEND : O_TRUNC), 0600);
    if (file < 0) failure = request.file.string() + ": " + std::strerror(errno);
    if (continues) progress->received = alreadyThere;
    return file >= 0;
}

HttpWorker::Running::Running(HttpWorker& owner, std::shared_ptr<HttpTransfer> started)
    : worker(&owner), transfer(std::move(started)) {
    {
        const std::lock_guard lock(owner.mutex);
        owner.newTransfers.push_back(transfer);
        ++owner.underWay;
    }
    curl_multi_wakeup(owner.multi);
}

HttpWorker::Running::~Running() {
    if (transfer->done.IsDone()) return;
    transfer->isCancelled = true;
    if (worker) curl_multi_wakeup(worker->multi);
}

void HttpWorker::OnManagerCreated() {
    [[maybe_unused]] static const CURLcode initialised = curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
    dispatcher = MainThreadDispatcher::Of(GetEngine());
    thread = std::thread([this] { Work(); });
}

HttpWorker::~HttpWorker() {
    Stop();
    if (multi) curl_multi_cleanup(multi);
}

void HttpWorker::Stop() {
    isStopping = true;
    if (multi) curl_multi_wakeup(multi);
    if (thread.joinable()) thread.join();
}

void HttpWorker::Settle() {
    std::unique_lock lock(mutex);
    settled.wait(lock, [this] { return underWay == 0; });
}

void HttpWorker::Work() {
    while (!isStopping) {
        TakeNewTransfers();
        DropCancelled();
        int running = 0;
        curl_multi_perform(multi, &running);
        FinishDone();
        curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    while (!transfers.empty()) Remove(transfers.size() - 1, std::nullopt);
}

void HttpWorker::TakeNewTransfers() {
    const std::lock_guard lock(mutex);
    for (auto& transfer : std::exchange(newTransfers, {})) {
        curl_multi_add_handle(multi, transfer->Open());
        transfers.push_back(std::move(transfer));
    }
}

void HttpWorker::DropCancelled() {
    for (size_t i = transfers.size(); i-- > 0;) {
        if (transfers[i]->isCancelled) Remove(i, std::nullopt);
    }
}

void HttpWorker::FinishDone() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        const auto done = std::ranges::find(transfers, message->easy_handle, [](const auto& t) { return t->handle; });
        Remove(static_cast<size_t>(done - transfers.begin()), result);
    }
}

// Removes a transfer, and reports it as done if there is a result. Without a result, cancels the transfer silently.
void HttpWorker::Remove(size_t index, std::optional<CURLcode> result) {
    const auto transfer = transfers[index];
    transfers.erase(transfers.begin() + static_cast<std::ptrdiff_t>(index));
    curl_multi_remove_handle(multi, transfer->handle);
    transfer->Close(result.value_or(CURLE_ABORTED_BY_CALLBACK));
    if (result) dispatcher->Dispatch([transfer] { transfer->done.SetResult(); });
    const std::lock_guard lock(mutex);
    if (--underWay == 0) settled.notify_all();
}

}  // namespace Marrowvale
