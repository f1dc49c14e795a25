#pragma once

#include "backend/topics/Accounts.h"
#include "backend/topics/Bullseye.h"
#include "backend/topics/Cards.h"
#include "backend/topics/Claims.h"
#include "backend/topics/Friends.h"
#include "backend/topics/Guilds.h"
#include "backend/topics/Login.h"
#include "backend/topics/Profile.h"
#include "backend/topics/Shop.h"
#include "backend/topics/Support.h"
#include "backend/topics/Tournaments.h"

namespace Backend {

// Everything that clients may ask about.
struct Topics {
    explicit Topics(const Services& services)
        : login(services),
          profile(services),
          cards(services),
          leagues(services),
          passes(services),
          shop(services, passes),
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
