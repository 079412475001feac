#pragma once

#include <boost/asio/any_io_executor.hpp>
#include <boost/asio/ip/tcp.hpp>

#include <functional>
#include <string>

namespace Ashvane::Engine {

using FoundAddresses = boost::asio::ip::tcp::resolver::results_type;

// Only for sources, since it includes Boost.
//
// Looks up a host's addresses on a thread of its own; `then` is called by the executor. A lookup can't be ended, and
// without an answer it takes half a minute. Boost's resolver lets all other lookups and the end of its context wait for
// it, this one doesn't.
void LookUp(const boost::asio::any_io_executor& executor, std::string host, std::string port,
            std::function<void(boost::system::error_code, FoundAddresses)> then);

}  // namespace Ashvane::Engine
