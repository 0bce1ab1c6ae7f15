using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.PlayerData.Currencies.Refill;
using Oravine.Game.Economy.Ads.BidFloor;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.TreeOfLife;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Events.VanityIsland;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.LiveOps.Sales;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Tests.Base.Configuration.States;

/// <summary>For each domain, models in which every carried member has a value of its own, and the record that they make.</summary>
internal static class DomainSamples
{
    public static readonly Dictionary<string, (Action<IDataModelProvider> Fill, string Json)> All = new()
    {
        ["level"] = (FillLevel, """
            {"level":25,"egtLevel":3,"boosters":{
              "merger":{"amount":1,"timeLimitedActivationTime":10,"timeLimitedDuration":20,"timeLimitedInventory":30,"limitedTimeTutorialState":"Shown","claimedInitialInventory":true},
              "claw":{"amount":2,"timeLimitedActivationTime":11,"timeLimitedDuration":21,"timeLimitedInventory":31,"limitedTimeTutorialState":"Shown","claimedInitialInventory":true},
              "propeller":{"amount":3,"timeLimitedActivationTime":12,"timeLimitedDuration":22,"timeLimitedInventory":32,"limitedTimeTutorialState":"Shown","claimedInitialInventory":true},
              "addSlot":{"amount":4,"timeLimitedActivationTime":13,"timeLimitedDuration":23,"timeLimitedInventory":33,"limitedTimeTutorialState":"Shown","claimedInitialInventory":true}},
             "preBoosters":{
              "bomb":{"amount":1,"timeLimitedActivationTime":41,"timeLimitedDuration":51,"claimedInitialInventory":true},
              "joker":{"amount":2,"timeLimitedActivationTime":42,"timeLimitedDuration":52,"claimedInitialInventory":true},
              "extraSkateboard":{"amount":3,"timeLimitedActivationTime":43,"timeLimitedDuration":53,"claimedInitialInventory":true}},
             "life":{"lifeCount":2,"refillStartTime":1000,"limitlessLifeStartTime":2000,"limitlessLifeStartTimeUTC":3000,"limitlessLifeDuration":60,
              "lifeQueue":70,"teamsReceiptUser":"me","teamsCollectedIds":["d1"]},
             "rewardedAds":{"impressionCount":4,"impressionDay":5},"rewardMultiplier":{"lastUsedDateTime":4000,"endDateTime":5000},
             "levelWinStreakData":{"levelWinStreak":2,"levelWinStreakTutorialShown":true},"generalLevelWinStreak":9,
             "rewardedAdsV2":{"placementsData":{"LevelWon":6},"lastAdView":6000},"freeOutOfSpaceUsage":7,"totalScore":800}
            """),
        ["userInfo"] = (FillUserInfo, """
            {"noAdsPurchased":true,"isMusicOn":false,"isSoundOn":false,"sessionCount":14,"lastSession":2000,"firstSession":1000,
             "lastLocalSessionDateTime":4000,"nickName":"Wren","profilePicture":4,"frameIndex":1,"currentSession":3000,
             "isUserStartWithNewCoinsEconomy":true,"coinMigrationStatus":"Rollback","appVersion":"9.8","phase2Synced":true,"ccpaToggleDisabled":true,
             "avatarUrl":"face","shouldUseSocialName":false,"shouldUseSocialAvatar":false,"automaticAvatarFrameIndex":1,
             "selectedAvatarFrameIndex":null,"ownedAvatarFrameIds":[],"avatarBadgeId":"badge","avatarIconId":"icon","avatarFrameId":"frame",
             "ownedCosmeticIds":["avatar.frame.pass","icon"],"processedCosmeticRewardIds":["r1"]}
            """),
        ["treeOfLife"] = (FillTree, """
            {"events":{"apple":{"currentStage":2,"accumulatedCurrency":15,"progressPoints":4,"nextTickServerMs":5000,"ttl":6000}}}
            """),
        ["expedition"] = (models => models.Get<ExpeditionData>().Events["pond"] = Expedition(), """
            {"expedition":{"pond":{"currentInteractionId":"c1_i2","visitedChapterIds":["c1"],
             "chapterStates":{"c1":{"completedInteractions":["c1_i1"],"ttl":1,"isFullyCompleted":true}},
             "achievementsProgress":{"boulder":{"progress":2,"targetProgress":3}},"ttl":4,"totalInteractionMade":5,"totalPointsCount":6,"totalCurrencyUsed":7,
             "isStartEventPopupShown":true,"isEventCompletedPopupShown":true,"isEndEventPopupShown":true,"isEventCompleted":true,
             "pendingInteractionRewards":{"c1_i1":[{"type":"basic","name":null,"rewardType":1,"subType":2,"amount":8,"isChest":false}]}}}}
            """),
        ["expertLevels"] = (FillExpertLevels, """
            {"isFallbackTriggered":true,"wasExpertWhenAttempted":true,"wasFallbackAnimationPlayed":true,"wasPreviousLevelFallback":true}
            """),
        ["currenciesRefill"] = (
            models => models.Get<CurrenciesRefillData>().RefillData = new() { ["Acorns"] = new() { NextRefillTime = At(5000), Ttl = 6 }, ["Pears"] = new() { Ttl = 7 } },
            """{"refillData":{"Acorns":{"nextRefillTime":5000,"ttl":6},"Pears":{"nextRefillTime":0,"ttl":7}}}"""),
        ["storeCoin"] = (FillCoins, """
            {"coins":900,"teamHelpRewardUser":"me","teamHelpRewardIds":["h1"],"pendingTeamCreationUser":"you","pendingTeamCreationName":"Owls",
             "pendingTeamCreationCoins":100}
            """),
        ["storeHistory"] = (FillHistory, """
            {"starterBundlePurchased":true,"purchaseHistory":[{"inAppId":"coins","isSpecialOffer":true,"order":3,"purchaseTime":1000}],
             "grantedTransactions":["t1"]}
            """),
        ["storeSale"] = (FillStoreSale, """
            {"sale":{"saleStartTime":1000,"saleEndTime":2000,"inSale":true,"saleInitialized":true,"isCalendricSale":true,"saleMultiplier":2.5},
             "globalRoundingRules":{"enabled":true,"rules":[{"fromAmount":100,"roundToAmount":10}]}}
            """),
        ["piggyBank"] = (models => models.Get<PiggyBankDataModel>().variables.coin = 40, """{"coinProgress":40}"""),
        ["roomsLotus"] = (models => models.Get<PlayerModel>().lotus = 20, """{"lotus":20}"""),
        ["pendingRewards"] = (FillPendingRewards, """{"pendingAckIds":["a","b"],"claimedClientRewards":{"Gift":{"ttl":5}}}"""),
        ["sales"] = (
            models => models.Get<SalesAllData>().Events = new() { ["Spring"] = new() { ActivatedAt = 1000, EndDate = 5000 }, ["NotBegun"] = new() { EndDate = 7 } },
            """{"sales":{"Spring":{"activatedAt":1000,"endDate":5000}}}"""),
        ["dynamicCurrency"] = (
            models => models.Get<DynamicCurrencyDataModel>().DynamicCurrencies = new() { ["Acorns"] = new() { amount = 5, Ttl = 6 } },
            """{"currencies":{"Acorns":{"currency":5,"ttl":6}}}"""),
        ["trading"] = (
            models => models.Get<GiftsData>().Gifts["Cards"] = new(2, 3, new() { ["Key"] = "value" }),
            """{"trading":{"Cards":{"amount":2,"day":3,"metaData":{"Key":"value"}}}}"""),
        ["legacyLiveopsImprovedGoldenTileConfig"] = (FillQuestStep, """
            {"gaeId":"quest","startTimeStamp":1,"endTimeStamp":2,"segment":"new","activeStep":{"isAssigned":true,"targetGoldenTileCount":3,
             "chestType":"Purple","gifts":[{"amount":4,"type":5,"giftType":"Coin"}],"rewardsV2":[{"type":"pack","name":"gold","amount":6}]}}
            """),
        ["legacyLiveopsImprovedGoldenTile"] = (FillQuestCounters, """
            {"currentStepStreak":1,"goldenTileQueue":2,"goldenTile":3,"totalCollectedGoldenTile":4,"streakQuestMultiplierIndex":5,
             "streakQuestHasLastWonLevel":true,"streakQuestLastWonLevel":6,"streakQuestWinStreak":7}
            """),
        ["superBooster"] = (
            models => models.Get<SuperBoosterModel>().SuperBoosterByName["Charger"] =
                new() { LevelWinStreak = 1, LevelsToActivate = 2, Unlocked = true, TutorialStates = new() { ["Intro"] = true } },
            """{"superBoosters":{"Charger":{"levelWinStreak":1,"levelsToActivate":2,"unlocked":true,"tutorialStates":{"Intro":true}}}}"""),
        ["miniGame"] = (
            models => models.Get<MiniGamesDataModel>().MiniGames =
                new() { ["Hunt"] = new() { Currency = 1, StageIndex = 2, Points = 3, Ttl = 4, MiniGameState = "{}", ParentId = "combo" } },
            """{"events":{"Hunt":{"currency":1,"stageIndex":2,"points":3,"ttl":4,"miniGameState":"{}","parentId":"combo"}}}"""),
        ["qiroPassV2"] = (
            models => models.Get<QiroPassesDataModel>().CurrentPasses = new() { ["Pond"] = new() { Purchased = true, FirstMissionRewardsClaimed = true, Ttl = 4, Perks = ["ticket"] } },
            """{"currentPasses":{"Pond":{"purchased":true,"firstMissionRewardsClaimed":true,"ttl":4,"perks":["ticket"]}}}"""),
        ["vanityIslandState"] = (
            models => models.Get<VanityIslandsDataModel>().Islands["Isle"] = new() { Tokens = 1, CompletedItems = ["b", "a"], ExpirationTime = 2 },
            """{"events":{"Isle":{"tokens":1,"completedItems":["b","a"],"expirationTime":2}}}"""),
        ["userStats"] = (models => models.Get<UserStatsData>().Stats["Levels"] = new() { ["Won"] = 3 }, """{"stats":{"Levels":{"Won":3}}}"""),
        ["bidFloor"] = (FillBidFloor, """
            {"ltvGross":6.5,"ftdAmount":1.5,"ftdTime":10,"lastPurchaseTime":20,"adCountLifeTime":{"Rewarded":4},"adCountDaily":{"Rewarded":3},
             "lastAdWatchTime":{"Rewarded":30},"ecpmHistory":{"Rewarded":[2.5,0.5]},"lastDailyAdCountSyncTime":40}
            """),
        ["contentPacksRewards"] = (FillContentBlocks, """
            {"contentPacksRewards":{"Garden":{"blockId":"garden","blockStatus":"Claimable"}},"hasUnseenNotification":true}
            """),
        ["cards"] = (
            models => models.Get<AlbumSeasonsData>().Seasons = new()
            {
                ["Spring"] = new(9) { CollectedCards = { ["duck"] = 2 }, OldCardSequence = 3, QueuedPacks = [new("gold", null), new("gold", null)], DonatedTeamGiftIds = ["g1"] },
            },
            """
            {"seasons":{"Spring":{"oldCardSequence":3,"ttl":9,"collectedCards":{"duck":{"amount":2}},
             "queuedPacks":[{"key":"gold","value":9},{"key":"gold","value":9}],"donatedTeamGiftIds":["g1"]}}}
            """),
        ["tutorials"] = (
            models => models.Get<TutorialsData>().Tutorials["Keys"] = new(true, new() { ["Hint"] = true }),
            """{"tutorials":{"Keys":{"seenFtue":true,"meta":{"Hint":true}}}}"""),
    };

    private static DateTime At(int milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);

    private static void FillBidFloor(IDataModelProvider models)
    {
        var data = models.Get<BidFloorData>();
        (data.LtvGross, data.FtdAmount, data.FtdTime, data.LastPurchaseTime, data.LastDailyAdCountSyncTime) = (6.5f, 1.5f, 10, 20, 40);
        data.AdCountLifeTime = new() { [AdUnitType.Rewarded] = 4 };
        data.AdCountDaily = new() { [AdUnitType.Rewarded] = 3 };
        data.LastAdWatchTime = new() { [AdUnitType.Rewarded] = 30 };
        data.EcpmHistory = new() { [AdUnitType.Rewarded] = new([2.5f, 0.5f]) };
    }

    private static void FillLevel(IDataModelProvider models)
    {
        var player = models.Get<PlayerModel>();
        (player.Progress, player.Round, player.TotalScore) = (25, 3, 800);
        foreach (var (type, entry) in models.Get<BoosterModel>().InventoryData)
        {
            var i = (int)type;
            (entry.Amount, entry.TimeLimitedActivationDateMs) = (1 + i, 10 + i);
            (entry.TimeLimitedDuration, entry.TimeLimitedInventory) = (TimeSpan.FromMilliseconds(20.9 + i), TimeSpan.FromMilliseconds(30 + i));
            (entry.TutorialShowKind, entry.HasPlayerClaimInitialInventory) = (TutorialShowKind.Shown, true);
        }

        foreach (var (kind, entry) in models.Get<PreboosterModel>().InventoryData)
        {
            var i = (int)kind;
            (entry.Amount, entry.TimeLimitedActivationDateMs) = (i, 40 + i);
            (entry.TimeLimitedDuration, entry.IsInitialInventoryClaimed) = (TimeSpan.FromMilliseconds(50 + i), true);
        }

        var lives = models.Get<LifeSystemModel>();
        (lives.CurrentLifeCount, lives.RefillStartTime, lives.limitlessLifeStartTime) = (2, Stage.Clock.ToLocal(At(1000)), At(2000));
        (lives.limitlessLifeStartTimeUTC, lives.limitlessLifeDuration, lives.lifeQueue) = (3000, 60, 70);
        lives.TeamsLivesBank = new() { UserId = "me", CollectedIds = ["d1"] };
        models.Get<TimedRewardedButtonsDataModel>().days = new() { impressionCount = 4, impressionDay = 5 };
        var multiplier = models.Get<RewardMultiplierDataModel>();
        (multiplier.lastUsedDateTime, multiplier.endDateTime) = (DateTime.SpecifyKind(At(4000), DateTimeKind.Unspecified), At(5000));
        var streak = models.Get<LevelWinStreakDataModel>();
        (streak.CurrentStep, streak.HasTutorialBeenShown) = (2, true);
        models.Get<GeneralLevelWinStreakDataModel>().GeneralLevelWinStreak = 9;
        var ads = models.Get<RewardedAdsStateDataModel>();
        (ads.PlacementsStateData["LevelWon"], ads.LastAdView) = (6, 6000);
        models.Get<GumbrookGameData>().FreeOutOfSpaceUsage = 7;
    }

    private static void FillUserInfo(IDataModelProvider models)
    {
        var player = models.Get<PlayerModel>();
        (player.noAdsPurchased, player.isMusicOn, player.IsSoundOn, player.SessionCount) = (true, false, false, 14);
        (player.firstSession, player.lastSession, player.currentSession) = (At(1000), At(2000), At(3000));
        (player.isUserStartWithNewCoinsEconomy, player.coinMigrationStatus) = (true, MigrationStatus.Rollback);
        (player.Version, player.Phase2Synced, player.ccpaToggleDisabled) = ("9.8", true, true);
        models.Get<WelcomeBackDataModel>().lastLocalSessionDateTime = At(4000);
        var profile = models.Get<LiveEventCredentialsDataModel>();
        (profile.name, profile.iconId, profile.frameIndex, profile.AvatarUrl) = ("Wren", 4, 1, "face");
        (profile.ShouldUseSocialName, profile.ShouldUseSocialAvatar) = (false, false);
        profile.cosmetics = new()
        {
            selectedAvatarBadgeId = "badge", selectedAvatarIconId = "icon", selectedAvatarFrameId = "frame",
            ownedCosmeticIds = ["avatar.frame.pass", "icon"], processedRewardIds = ["r1"],
        };
    }

    private static void FillCoins(IDataModelProvider models)
    {
        var player = models.Get<PlayerModel>();
        (player.coin, player.teamHelpRewardUser, player.teamHelpRewardIds) = (900, "me", ["h1"]);
        (player.pendingTeamCreationUser, player.pendingTeamCreationName, player.pendingTeamCreationCoins) = ("you", "Owls", 100);
    }

    private static void FillHistory(IDataModelProvider models)
    {
        models.Get<PlayerModel>().starterBundlePurchased = true;
        models.Get<StoreDataModel>().grantedTransactions = ["t1"];
        models.Get<StoreDataModel>().playerActivityTrackRecord.buyHistory =
        [
            new() { inAppModel = new() { Id = "qiro.noads" } },
            new() { inAppModel = new() { Id = "coins", IsSpecialOffer = true, Order = 3 }, dateTime = At(1000) },
        ];
    }

    private static void FillStoreSale(IDataModelProvider models)
    {
        var store = models.Get<StoreDataModel>();
        store.playerActivityTrackRecord = new()
        {
            saleStartTime = At(1000), saleEndTime = At(2000), inSale = true, saleInitialized = true, isCalendricSale = true, saleMultiplier = 2.5f,
        };
        store.globalRoundingConfigDataModel = new() { globalRoundingRulesEnabled = true, roundingRules = [new() { fromAmount = 100, roundToAmount = 10 }] };
    }

    private static void FillExpertLevels(IDataModelProvider models)
    {
        var expert = models.Get<ExpertLevelsBalanceDataModel>();
        (expert.IsFallbackTriggered, expert.WasExpertWhenAttempted, expert.WasFallbackAnimationPlayed, expert.WasPreviousLevelFallback) = (true, true, true, true);
    }

    // Only whether the badge calls for attention stays on the device.
    private static ExpeditionPlayerData Expedition() => new()
    {
        CurrentInteractionId = "c1_i2", VisitedChaptersIds = ["c1"], Ttl = 4, TotalInteractionMade = 5, TotalPointsCount = 6, TotalCurrencyUsed = 7,
        ChaptersProgress = { ["c1"] = new() { CompletedInteractions = ["c1_i1"], Ttl = 1, IsFullyCompleted = true } },
        AchievementsProgress = { ["boulder"] = new() { Progress = 2, TargetProgress = 3 } },
        IsStartEventPopupShown = true, IsEventCompletedPopupShown = true, IsEndEventPopupShown = true, IsEventCompleted = true,
        PendingInteractionRewards = { ["c1_i1"] = [new(RewardTypes.Basic, 1, 2, 8)] },
    };

    private static void FillTree(IDataModelProvider models) => models.Get<TreeOfLifeAllData>().Events["apple"] =
        new() { CurrentStage = 2, AccumulatedCurrency = 15, ProgressPoints = 4, NextTickServerMs = 5000, Ttl = 6000 };

    private static void FillPendingRewards(IDataModelProvider models)
    {
        models.Get<PendingAcknowledgmentRewardsDataModel>().RewardsIdentifiers = ["a", "b"];
        models.Get<ClaimableClientRewardsDataModel>().ClaimedClientRewards["Gift"] = new() { ttl = 5 };
    }

    private static void FillQuestStep(IDataModelProvider models)
    {
        models.Get<StickyConfigurationDataModel>().ActivatedSections.ImprovedGae.Id = "quest";
        var quest = models.Get<ImprovedCalendricGoldenTileDataModel>();
        (quest.startTimeStamp, quest.endTimeStamp, quest.segment) = (1, 2, "new");
        quest.SetActiveStep(new()
        {
            targetGoldenTileCount = 3, chestType = Game.Events.StreakQuest.ChestType.Purple, gifts = [new(4, 5, GiftType.Coin)],
            Rewards = new([new GenericRewardPackData(RewardTypes.Pack, "gold", 6)]),
        });
    }

    private static void FillQuestCounters(IDataModelProvider models)
    {
        var quest = models.Get<ImprovedCalendricGoldenTileDataModel>();
        (quest.currentStepStreak, quest.goldenTileQueue, quest.goldenTile, quest.totalCollectedGoldenTileCountInEvent) = (1, 2, 3, 4);
        (quest.streakQuestMultiplierIndex, quest.streakQuestHasLastWonLevel) = (5, true);
        (quest.streakQuestLastWonLevel, quest.streakQuestWinStreak) = (6, 7);
    }

    private static void FillContentBlocks(IDataModelProvider models)
    {
        var blocks = models.Get<ContentBlocksData>();
        blocks.BlocksProgress["Garden"] = new() { BlockId = "garden", BlockStatus = "Claimable" };
        blocks.HasUnseenNotification = true;
    }
}
