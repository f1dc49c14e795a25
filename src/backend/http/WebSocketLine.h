#pragma once

#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/string_body.hpp>

#include "backend/http/WebSocket.h"

namespace Backend {

// Makes a WebSocket of the connection of somebody who may have one. It is handed over once it stands.
void OpenWebSocket(boost::beast::tcp_stream stream,
                   boost::beast::http::request<boost::beast::http::string_body> request,
                   std::function<void(const std::shared_ptr<WebSocket>&)> greet);

}  // namespace Backend
