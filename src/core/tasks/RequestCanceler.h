#pragma once

#include <vector>

namespace Utils {

// A client whose requests can be cancelled by their ids. Cancelling has no effect if the request is finished, already
// cancelled or unknown.
class ICancelableClient {
public:
    virtual ~ICancelableClient() = default;
    virtual void CancelRequest(int request) = 0;
};

// Collects the requests of a screen, so that the screen can cancel them when it closes. The clients must outlive this
// object.
class RequestCancelerUtil {
public:
    void Add(ICancelableClient& client, int request) { requests.push_back({&client, request}); }
    void CancelRequests() {
        for (const CancelableRequest& request : requests) request.client->CancelRequest(request.index);
    }

private:
    struct CancelableRequest {
        ICancelableClient* client;
        int index;
    };
    std::vector<CancelableRequest> requests;
};

}  // namespace Utils
