#pragma once

#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/string_body.hpp>

#include "backend/http/WebSocket.h"

namespace Backend {

// Accepts a client's request for a WebSocket connection. Once the connection is open, passes it to `greet`.
void OpenWebSocket(boost::beast::tcp_stream stream,
                   boost::beast::http::request<boost::beast::http::string_body> request,
                   std::function<void(const std::shared_ptr<WebSocket>&)> greet);

}  // namespace Backend
