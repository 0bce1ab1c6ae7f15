/*
 * Plays whole sessions and checks that what the player owns survives reinstalling, playing
 * offline, being killed and switching accounts. The tests change the static player models, let the
 * game run so that the changes can go out, and then close or restart it, often after altering the
 * backend's record in between. The expected values are read from the models of the new session
 * and, in several tests, from the backend's record too. StateGame.In starts at level 12, which is
 * progress 11, so one win gives 12.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Base.Configuration.States;

/// <summary>What a player's state lives through, in the whole game against the real backend.</summary>
public sealed class StateJourneyTests
{
    /// <summary>
    /// Looked up afresh at each use, so a test that restarts the game does not hold on to a model
    /// from the former session.
    /// </summary>
    private static LiveEventCredentialsDataModel Profile => LiveEventCredentialsData.Instance.model;

    /// <summary>
    /// Setting it changes just the model; the tests call BoosterData.SaveData afterwards.
    /// </summary>
    private static int Claws { get => Booster(BoosterType.Claw).Amount; set => Booster(BoosterType.Claw).Amount = value; }

    [Fact]
    public void A_new_installation_has_everything_back_when_the_lobby_shows()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.WinLevel();
        game.GoHome();
        game.LoseLevel();
        game.GoHome();
        game.Get<ContentBlocksDataModel>().UpdateBlockStatus("PACK_GARDEN", nameof(ContentBlockState.Claimable));
        Claws = 17;
        BoosterData.SaveData();
        Rename("Wren");
        game.Get<DynamicCurrencyBalanceData>().AddCurrency("acorns", 8);
        game.Run(1);
        // Written as JSON, so that the lists and nested models of both installations are compared
        // by content and not by reference.
        var before = Belongings();

        // Both folders are emptied, so whatever is equal afterwards has come from the backend.
        game.Reinstall();
        Assert.Equal((MenuManager.LobbyScreen, 12, 4), (game.TopScreen, PlayerData.Progress, LifeSystemData.CurrentLifeCount));
        Assert.Equal(before, Belongings());

        string Belongings() => Json.Write(new object[]
        {
            PlayerData.Coin, Claws, Profile.name, Profile.iconId, game.Get<UserStatsDataModel>().Data, game.Get<ContentBlocksDataModel>().Data,
            game.Get<DynamicCurrencyBalanceData>().GetCurrency("acorns"),
        });
    }

    [Fact]
    public void A_new_installation_does_not_wipe_what_was_bought_before_the_first_win()
    {
        using var game = new TestGame().Start();
        PlayerData.Coin = 5000;
        game.Run(1);
        game.Reinstall();
        Assert.Equal((5000, 5000), (PlayerData.Coin, (int)game.Stored("storeCoin")["coins"]!));
    }

    /// <summary>
    /// OffMode leaves no level record in the backend, yet the level and coins still come back after
    /// the reinstall, so they do not depend on the domain records there.
    /// </summary>
    [Theory]
    [InlineData(StateConst.OffMode, false)]
    [InlineData(StateConst.Phase1SimulateMode, true)]
    [InlineData(StateConst.Phase1OnMode, true)]
    [InlineData(StateConst.Phase2SimulateMode, true)]
    [InlineData(StateConst.Phase2OnMode, true)]
    public void Each_mode_sends_a_won_level_and_brings_it_back(string mode, bool sendsDomains)
    {
        using var game = StateGame.In(mode);
        game.EnterLevel();
        SignalBus.Get<Game.Puzzle.Model.Signals.VedevIvuveAllCellsClearedSignal>().Invoke();
        game.RunUntil(() => PlayerData.Progress == 12);
        game.Run(1);
        game.Settle();
        Assert.Equal(sendsDomains ? 12 : null, (int?)game.Stored("level")["level"]);

        var coins = PlayerData.Coin;
        game.Reinstall();
        Assert.Equal((12, coins), (PlayerData.Progress, PlayerData.Coin));
    }

    [Theory]
    [InlineData(StateConst.Phase2SimulateMode)]
    [InlineData(StateConst.Phase2OnMode)]
    public void Levels_won_offline_are_kept_and_sent_at_the_next_start(string mode)
    {
        using var game = StateGame.In(mode);
        game.GoOffline();
        for (var i = 0; i < 2; i++)
        {
            game.WinLevel();
            game.GoHome();
        }

        var coins = PlayerData.Coin;
        game.Close();
        // Two wins bring the player from 11 to 13, but the backend must still hold 11 here. That
        // proves the later 13 was sent by the next start, as the connection returns only while the
        // game is closed.
        Assert.Equal(11, (int)game.Stored("level")["level"]!);
        game.Network.IsConnected = true;
        game.Start();
        Assert.Equal((13, coins), (PlayerData.Progress, PlayerData.Coin));
        Assert.Equal((13, coins), ((int)game.Stored("level")["level"]!, (int)game.Stored("storeCoin")["coins"]!));
    }

    [Fact]
    public void What_changed_offline_is_sent_when_the_connection_is_back()
    {
        using var game = StateGame.In(StateConst.Phase2SimulateMode);
        game.GoOffline();
        PlayerData.Coin = 4321;
        game.Run(2);
        game.RegainConnection();
        // The wait is the check itself: the record has to reach 4321 within the limit, in the same
        // session and without a restart.
        game.RunUntil(() => (int)game.Stored("storeCoin")["coins"]! == 4321, 120);
    }

    [Fact]
    public void A_level_won_just_before_a_kill_is_sent_at_the_next_start()
    {
        using var game = new TestGame { Level = 12 }.Start();
        // Losing the pushes and then killing the game leaves the win on the device alone, so the
        // backend stays at 11 until the next start sends 12.
        game.Network.Loses = message => message.Contains("putStates");
        game.WinLevel();
        game.Kill();
        Assert.Equal(11, (int)game.Stored("level")["level"]!);

        game.Network.Loses = _ => false;
        game.Start();
        Assert.Equal((12, 12), (PlayerData.Progress, (int)game.Stored("level")["level"]!));
    }

    [Fact]
    public void A_newer_record_of_the_backend_replaces_what_it_names()
    {
        using var game = StateGame.In(StateConst.Phase2OnMode);
        (Claws, Booster(BoosterType.Merger).Amount, LevelWinStreakData.Instance.model.CurrentStep) = (5, 3, 2);
        BoosterData.SaveData();
        LevelWinStreakData.SaveData();
        game.Run(1);
        game.Close();
        // Version 500 makes this record the newer one, and it is stored while the game is closed
        // so that the start finds it. Claws go from 5 to 2 and mergers from 3 to 7, but the win
        // streak is not named and keeps its 2.
        game.Store("level", """
            {"version":500,"level":25,"egtLevel":-1,"boosters":{"claw":{"amount":2,"claimedInitialInventory":true},
             "merger":{"amount":7,"claimedInitialInventory":true}},"life":{"lifeCount":3},"rewardedAds":{},"rewardMultiplier":{}}
            """);

        game.Start();
        Assert.Equal((25, 2, 7, 2), (PlayerData.Progress, Claws, Booster(BoosterType.Merger).Amount, LevelWinStreakData.Instance.model.CurrentStep));
    }

    [Fact]
    public void A_name_from_another_device_comes_here_unless_there_is_a_newer_one()
    {
        using var game = StateGame.In(StateConst.Phase2OnMode);
        game.Close();
        game.ChangeStored("userInfo", """{"version":500,"nickName":"Mia"}""");
        game.Start();
        Assert.Equal("Mia", Profile.name);

        // The game has taken over version 500 by now, so this rename must count as newer still, or
        // the restart would bring Mia back.
        Rename("Pip");
        game.Restart();
        Assert.Equal(("Pip", "Pip"), (Profile.name, (string?)game.Stored("userInfo")["nickName"]));
    }

    [Theory]
    [InlineData(StateConst.Phase1OnMode)]
    [InlineData(StateConst.Phase2SimulateMode)]
    [InlineData(StateConst.Phase2OnMode)]
    public void Another_accounts_data_never_take_the_place_of_the_players(string mode)
    {
        using var game = StateGame.In(mode);
        Rename("Wren");
        game.WinLevel();
        game.Run(1);

        SignalBus.Get<OnPostLoginUserIdChanged>().Invoke();
        // The stored owner is now somebody other than the player, so the changes below must not be
        // pushed. At the restart the progress of 40 and the name Mia have to give way to the 12
        // and Wren sent before.
        Preferences.Current.Set(StateReplicator.OwnerKey, "somebody else");
        Assert.Empty(game.PushesDuring(() =>
        {
            PlayerData.Progress = 40;
            Rename("Mia");
            game.Run(1);
        }));
        game.Restart();
        Assert.Equal((12, "Wren"), (PlayerData.Progress, Profile.name));
    }

    private static Game.Play.Boosters.Inventory.GenericBoosterInventoryData Booster(BoosterType type) => BoosterData.Instance.model.InventoryData[type];

    private static void Rename(string name)
    {
        (Profile.name, Profile.entered, Profile.iconId) = (name, true, 3);
        LiveEventCredentialsData.SaveData();
    }
}
