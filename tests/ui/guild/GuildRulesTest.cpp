#include "tests/rules/Tables.h"
#include "ui/guild/board/PageMsg.h"
#include "ui/guild/donation/DonationAmount.h"
#include "ui/guild/donation/DonationRewards.h"
#include "ui/guild/join/GuildFilter.h"
#include "ui/guild/members/MemberActions.h"

#include <gtest/gtest.h>

using namespace game;
