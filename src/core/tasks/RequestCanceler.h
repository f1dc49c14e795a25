#pragma once

#include <vector>

namespace Utils {

// A client whose requests can be cancelled by the index that it gave out. Finished, cancelled and unknown ones are
// ignored.
class ICancelableClient {
public:
    virtual ~ICancelableClient() = default;
    virtual void CancelRequest(int request) = 0;
};

// Collects the requests of a screen, to cancel them when it goes. The clients outlive it.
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
