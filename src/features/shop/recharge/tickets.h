// What every seller says about tickets, the bought currency.
#pragma once

// Offers more to a player who holds too few; the shop then opens on the page that sells them.
void OfferTickets();
// Tells the player where the account may not pay with money, and returns whether that is so.
bool IsPayingClosed();
