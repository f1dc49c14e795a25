#pragma once

#include "backend/topics/account/Accounts.h"
#include "backend/topics/account/Login.h"
#include "backend/topics/account/Profile.h"
#include "backend/topics/account/Support.h"
#include "backend/topics/cards/Cards.h"
#include "backend/topics/events/Bullseye.h"
#include "backend/topics/events/Tournaments.h"
#include "backend/topics/guild/Guilds.h"
#include "backend/topics/people/Friends.h"
#include "backend/topics/shop/Claims.h"
#include "backend/topics/shop/Shop.h"

namespace Backend {

// The classes that handle clients' requests, one for each subject.
struct Topics {
    explicit Topics(const Services& services)
        : login(services),
          profile(services),
          cards(services),
          leagues(services),
          passes(services),
          store(services),
          shop(services, passes, store),
          matches(services, leagues, passes),
          claims(services),
          friends(services),
          tournaments(services),
          bullseye(services),
          guilds(services),
          support(services),
          accounts(services) {}

    Login login;
    Profile profile;
    Cards cards;
    Leagues leagues;
    PassCards passes;
    LocalStore store;
    Shop shop;
    Matches matches;
    Claims claims;
    Friends friends;
    Tournaments tournaments;
    Bullseye bullseye;
    Guilds guilds;
    Support support;
    Accounts accounts;
};

}  // namespace Backend
