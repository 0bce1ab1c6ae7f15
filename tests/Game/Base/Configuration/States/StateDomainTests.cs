using System.Collections;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps.Sales;
using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Tests.Base.Configuration.States;

public sealed class StateDomainTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    private readonly IDataModelProvider _models = new CleanDataModelProvider();

    private IStateService[] Domains => _game.Services.ResolveAll<IStateService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_carried_member_reaches_a_fresh_player_through_the_backend()
    {
        var repository = _game.Get<IStatesRepository>();
        foreach (var (domain, (fill, json)) in DomainSamples.All)
        {
            IDataModelProvider sender = new CleanDataModelProvider(), receiver = new CleanDataModelProvider();
            fill(sender);
            sender.Get<StatesVersionDataModel>().Versions[domain] = 77;
            var expected = Json.Tree(json);
            expected["version"] = 77;

            _game.Finish(repository.SendStatesAsync(new() { States = { [domain] = Domain(domain).SerializeAsJson(sender) } }));
            var fetched = _game.Finish(repository.RequestStates([domain])).Payload!.States[domain]!;
            AssertSame(expected, fetched, domain);
            Assert.True(Domain(domain).Deserialize(fetched, receiver), domain);
            AssertSame(expected, Domain(domain).SerializeAsJson(receiver), domain);
        }
    }

    [Fact]
    public void No_domain_touches_a_model_outside_its_scope_or_shares_a_collection_with_one()
    {
        var live = _game.Get<StateDataModelProvider.Factory>().Create();
        var replicated = _game.Get<IStateReplicationMapping>().ReplicatedDataModels;
        string LiveModels() => Json.Write(replicated.Select(live.Get));
        var before = LiveModels();

        // The base logs an error for a model that is asked for outside the scope, which fails the test.
        foreach (var domain in Domains)
        {
            var models = new CleanDataModelProvider();
            DomainSamples.All.GetValueOrDefault(domain.Domain).Fill?.Invoke(models);
            Assert.Empty(CollectionsIn(domain.Serialize(models)).Intersect(domain.DataModelScope.Select(models.Get).SelectMany(CollectionsIn)));
            Assert.True(domain.Deserialize(domain.SerializeAsJson(models)!, new CleanDataModelProvider()), domain.Domain);
        }

        Assert.Equal(before, LiveModels());
        _game.ExpectError($"Tried accessing data model {typeof(PlayerModel).FullName} while its not in scope.");
        Assert.Null(new Trespasser(_game.Get<ILogger>()).Serialize(_models));
    }

    [Theory]
    [InlineData("level", """{"boosters":{"claw":{"amount":9}},"preBoosters":{"bomb":null},"life":{},"rewardedAds":{},"rewardMultiplier":{}}""", """
        {"boosters.claw.amount":9,"boosters.merger.amount":0,"boosters.merger.claimedInitialInventory":false,"preBoosters.bomb.amount":1,
         "preBoosters.joker.amount":0,"levelWinStreakData.levelWinStreak":2,"rewardedAdsV2":{"placementsData":{},"lastAdView":0},"life.teamsCollectedIds":[]}
        """)]
    [InlineData("userInfo", """{"automaticAvatarFrameIndex":2,"frameIndex":0}""", """{"frameIndex":2,"avatarFrameId":"avatar.frame.premium"}""")]
    [InlineData("userInfo", """{"frameIndex":5}""", """{"frameIndex":0,"ownedCosmeticIds":["avatar.frame.pass","icon"],"avatarBadgeId":"badge"}""")]
    [InlineData("userInfo", """{"frameIndex":"2","nickName":"Wr\u0007en"}""", """{"frameIndex":0,"nickName":"Wren"}""")]
    [InlineData("userInfo", """{"frameIndex":-1,"avatarIconId":"","profilePicture":6}""", """{"frameIndex":-1,"avatarIconId":"legacy.avatar.6"}""")]
    [InlineData("pendingRewards", "{}", """{"pendingAckIds":[],"claimedClientRewards":{}}""")]
    [InlineData("sales", """{"sales":null}""", """{"sales":{}}""")]
    [InlineData("dynamicCurrency", """{"currencies":{"Acorns":null,"Pears":{"currency":9}}}""", """{"currencies.Acorns.currency":5,"currencies.Pears.currency":9}""")]
    [InlineData("trading", """{"trading":{}}""", """{"trading":{}}""")]
    [InlineData("legacyLiveopsImprovedGoldenTileConfig", """{"activeStep":{}}""", """
        {"activeStep":{"isAssigned":false,"targetGoldenTileCount":0,"chestType":"None","gifts":[],"rewardsV2":null}}
        """)]
    [InlineData("superBooster", """{"superBoosters":{"Other":{}}}""", """{"superBoosters.Charger.unlocked":true,"superBoosters.Other.tutorialStates":{}}""")]
    [InlineData("miniGame", """{"events":{"Hunt":null,"Dig":{"points":8}}}""", """{"events.Hunt.points":3,"events.Dig.points":8}""")]
    [InlineData("vanityIslandState", """{"events":{}}""", """{"events":{}}""")]
    [InlineData("userStats", """{"stats":{"Teams":null}}""", """{"stats":{"Teams":{}}}""")]
    [InlineData("contentPacksRewards", "{}", """{"contentPacksRewards":{},"hasUnseenNotification":false}""")]
    public void A_record_replaces_or_merges_as_its_domain_says(string domain, string fetched, string expected)
    {
        DomainSamples.All[domain].Fill(_models);
        Assert.True(Domain(domain).Deserialize(Json.Tree(fetched), _models));

        var result = Domain(domain).SerializeAsJson(_models)!;
        foreach (var (path, value) in (JObject)Json.Tree(expected))
            AssertSame(value, result.SelectToken(path), path);
    }

    // The guest has what the samples say.
    [Theory]
    [InlineData("level", """{"level":30,"boosters":{"claw":{"amount":9,"timeLimitedDuration":50}},"life":{"lifeCount":1},"rewardMultiplier":{}}""", """
        {"level":30,"egtLevel":3,"boosters.claw.amount":9,"boosters.claw.timeLimitedDuration":50,"boosters.merger.amount":1,"life.lifeCount":2,
         "boosters.claw.claimedInitialInventory":true,"preBoosters.extraSkateboard.amount":3,"rewardMultiplier.endDateTime":5000}
        """)]
    [InlineData("userInfo", """{"nickName":"Mia","profilePicture":2,"ownedCosmeticIds":["hat"]}""", """
        {"nickName":"Mia","profilePicture":2,"ownedCosmeticIds":["hat","avatar.frame.pass","icon"],"noAdsPurchased":true}
        """)]
    [InlineData("userInfo", "{}", """{"nickName":"Wren","profilePicture":4,"avatarIconId":"icon"}""")]
    [InlineData("storeHistory", """{"purchaseHistory":[{"inAppId":"coins","isSpecialOffer":true,"order":3,"purchaseTime":1000},{"inAppId":"pig","purchaseTime":5}]}""", """
        {"starterBundlePurchased":true,"purchaseHistory[0].inAppId":"pig","purchaseHistory[1].inAppId":"coins","purchaseHistory[2]":null}
        """)]
    [InlineData("qiroPassV2", """{"currentPasses":{"Pond":{"ttl":9,"perks":["hat"]}}}""", """
        {"currentPasses.Pond":{"purchased":true,"firstMissionRewardsClaimed":true,"ttl":9,"perks":["hat","ticket"]}}
        """)]
    [InlineData("miniGame", """{"events":{"Hunt":{"currency":0,"stageIndex":7}}}""", """{"events.Hunt.currency":1,"events.Hunt.stageIndex":7,"events.Hunt.points":0}""")]
    [InlineData("miniGame", """{"events":{}}""", """{"events.Hunt.currency":1,"events.Hunt.stageIndex":0}""")]
    [InlineData("vanityIslandState", """{"events":{"Isle":{"tokens":0,"completedItems":["c"]}}}""", """{"events.Isle.tokens":1,"events.Isle.completedItems":["c"]}""")]
    [InlineData("treeOfLife", """{"events":{}}""", """{"events":{}}""")]
    [InlineData("contentPacksRewards", """{"contentPacksRewards":{"Garden":{"blockStatus":"Unlocked"}}}""", """{"contentPacksRewards.Garden.blockStatus":"Unlocked"}""")]
    [InlineData("cards", """
        {"seasons":{"Spring":{"ttl":9,"collectedCards":{"duck":{"amount":1},"frog":{"amount":4}},"queuedPacks":[{"key":"gold","value":9},{"key":"tin","value":9}]}}}
        """, """{"seasons.Spring.collectedCards":{"duck":{"amount":2},"frog":{"amount":4}}"""
        + ""","seasons.Spring.queuedPacks[1].key":"tin","seasons.Spring.queuedPacks[2].key":"gold","seasons.Spring.queuedPacks[3]":null}""")]
    [InlineData("userStats", """{"stats":{"Levels":{"Won":2,"Lost":8}}}""", """{"stats.Levels":{"Won":3,"Lost":8}}""")]
    public void An_account_is_raised_to_what_its_guest_has_more_of_and_keeps_its_events(string domain, string account, string expected)
    {
        DomainSamples.All[domain].Fill(_models);
        var raised = Domain(domain).Raise(Json.Tree(account), _models)!;
        foreach (var (path, value) in (JObject)Json.Tree(expected))
            AssertSame(value, raised.SelectToken(path), path);
    }

    [Fact]
    public void Signing_in_a_second_time_adds_nothing()
    {
        foreach (var domain in Domains)
        {
            DomainSamples.All.GetValueOrDefault(domain.Domain).Fill?.Invoke(_models);
            var once = domain.Raise(domain.SerializeAsJson(new CleanDataModelProvider())!, _models)!;
            AssertSame(once, domain.Raise(once, _models), domain.Domain);
        }
    }

    [Theory]
    [InlineData("level", """{"level":"high"}""", "exception while converting JSON")]
    [InlineData("level", "null", "is null after deserializing")]
    [InlineData("level", """{"rewardedAds":{},"rewardMultiplier":{}}""", "record.Life is missing")]
    [InlineData("level", """{"boosters":{"claw":null},"life":{},"rewardedAds":{},"rewardMultiplier":{}}""", "claw is missing")]
    [InlineData("legacyLiveopsImprovedGoldenTileConfig", """{"activeStep":{"isAssigned":true}}""", "step.Gifts is missing")]
    [InlineData("trading", "{}", "record.GiftsState is missing")]
    public void A_broken_record_is_refused_with_an_error(string domain, string fetched, string error)
    {
        _game.ExpectError(error);
        Assert.False(Domain(domain).Deserialize(Json.Tree(fetched), _models));
    }

    [Fact]
    public void What_does_not_travel_is_worked_out_again()
    {
        _models.Get<SuperBoosterModel>().SuperBoosterByName["Charger"] = new() { IsActivated = true };
        foreach (var domain in (string[])["sales", "superBooster", "userInfo"])
            Domain(domain).Deserialize(Json.Tree(DomainSamples.All[domain].Json), _models);

        Assert.Equal(5000 + 24 * 3600 * 1000, _models.Get<SalesAllData>().Events!["Spring"].Ttl);
        Assert.False(_models.Get<SuperBoosterModel>().SuperBoosterByName["Charger"].IsActivated);
        Assert.True(_models.Get<LiveEventCredentialsDataModel>().entered);
    }

    [Fact]
    public void Who_never_was_in_the_lobby_has_not_been_away_since_1970()
    {
        Domain("userInfo").Deserialize(Domain("userInfo").SerializeAsJson(_models)!, _game.Get<StateDataModelProvider.Factory>().Create());
        Assert.Equal((DateTime.UnixEpoch, null), (WelcomeBackData.Instance.model.lastLocalSessionDateTime, WelcomeBackData.LastLobbyVisit));
    }

    [Fact]
    public void The_hash_counts_a_change_of_the_quest_step_but_not_of_its_rewards_alone()
    {
        const string domain = "legacyLiveopsImprovedGoldenTileConfig";
        using var calculator = new StateHashCalculator();
        ulong Hash() => calculator.CalculateHash(Domain(domain).Serialize(_models)!);
        DomainSamples.All[domain].Fill(_models);
        var (quest, first) = (_models.Get<ImprovedCalendricGoldenTileDataModel>(), Hash());

        quest.activeStep!.Rewards = null;
        Assert.Equal(first, Hash());
        quest.SetActiveStep(quest.activeStep);
        Assert.NotEqual(first, Hash());
    }

    private static void AssertSame(JToken? expected, JToken? actual, string what) => Assert.Equal(what, $"{what}{JsonDifference.Between(expected, actual)}");

    // Empty arrays are shared by the runtime, and nobody can change them.
    private static IEnumerable<object> CollectionsIn(object? value) => value switch
    {
        null or string or Array { Length: 0 } or ValueType => [],
        IDictionary map => [map, .. map.Values.Cast<object>().SelectMany(CollectionsIn)],
        IEnumerable list => [list, .. list.Cast<object>().SelectMany(CollectionsIn)],
        _ => [
            .. value.GetType().GetFields().Where(field => !field.IsStatic).SelectMany(field => CollectionsIn(field.GetValue(value))),
            .. value.GetType().GetProperties().SelectMany(property => CollectionsIn(property.GetValue(value)))],
    };

    private IStateService Domain(string name) => Domains.Single(service => service.Domain == name);

    private sealed class Trespasser(ILogger logger) : StateServiceBase<State>(logger, typeof(StoreDataModel))
    {
        public override string Domain => "trespasser";

        public override bool IsMigratedFromLegacy => false;

        protected override State SerializeInternal(IDataModelProvider provider) => throw new InvalidOperationException($"Got {provider.Get<PlayerModel>()}");

        protected override void Deserialize(State record, IDataModelProvider provider) => throw new NotSupportedException();
    }
}
