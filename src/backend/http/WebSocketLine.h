#pragma once

#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/string_body.hpp>

#include "backend/http/WebSocket.h"

namespace Backend {

// Accepts a client's request for a WebSocket connection. Calls `greet` with the connection once it is open.
void OpenWebSocket(boost::beast::tcp_stream stream,
                   boost::beast::http::request<boost::beast::http::string_body> request,
                   std::function<void(const std::shared_ptr<WebSocket>&)> greet);

}  // namespace Backend
