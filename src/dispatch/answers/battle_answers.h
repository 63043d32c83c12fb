// What is done with each message of a running battle: in live play, and in the fast-forward of a reconnect.
#pragma once

namespace Protocol {
struct Packet;
}

// Logs a message that isn't expected, or that lacks what its id names. Never throws.
void DeliverBattleMessage(const Protocol::Packet& packet, bool fast_forward);
