/*
 * Tests how data areas are loaded, saved, repaired and converted, using preferences kept in a
 * temporary folder. A test puts raw text under an area's key through Stored or changes the area
 * through its static class, then loads it again. StartAgain replaces the host but keeps the
 * folder, which imitates the next start of the game. Changes gather in memory and reach the disk
 * with a frame, so tests that look at the disk call Step and wait for WhenWritten first.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class DataAreaTests : IDisposable
{
    /// <summary>
    /// The random name keeps the files of one test instance apart from those of another.
    /// </summary>
    private readonly string _folder = Path.Combine(Path.GetTempPath(), $"areas-{Guid.NewGuid():N}");
    private HeadlessHost _host;

    public DataAreaTests() => _host = new HeadlessHost(_folder);

    /// <summary>
    /// Looked up at each use, since StartAgain replaces the host and a kept reference could belong
    /// to the previous one.
    /// </summary>
    private static IPreferences Stored => Preferences.Current;

    public void Dispose()
    {
        // The host is closed first, so that it no longer uses the folder when that is deleted.
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void What_was_changed_is_there_at_the_next_start()
    {
        PlayerData.LoadData();
        PlayerData.Coin = 70;
        PlayerData.Instance.model.teamHelpRewardIds.Add("a");
        PlayerData.Progress = 4;
        StartAgain();

        PlayerData.LoadData();
        // The second load must replace the list's content, not append to it; otherwise "a" would
        // be there twice and Assert.Single would fail.
        PlayerData.LoadData();
        Assert.Equal((70, 4, "a"), (PlayerData.Coin, PlayerData.Progress, Assert.Single(PlayerData.Instance.model.teamHelpRewardIds)));
    }

    [Fact]
    public void A_change_before_the_load_keeps_what_is_stored()
    {
        Stored.Set("PlayerModel", """{"coin":500,"Progress":9,"unknown":1}""");
        // The change comes before LoadData, yet it must build on the stored 500 and not on an
        // empty model: 500 + 20 = 520, with Progress still 9. Round is missing from the text and
        // keeps its default of -1; the unknown field is ignored.
        PlayerData.AddToCoin(20);
        Assert.Contains("SaveData called before LoadData", Assert.Single(_host.Logged).Text);
        Assert.Equal((520, 9, -1), (PlayerData.LoadData().coin, PlayerData.Progress, PlayerData.Round));
    }

    [Fact]
    public void A_damaged_area_costs_only_itself()
    {
        Stored.Set("PlayerModel", """{"coin":500,"Progr""");
        Stored.Set("LifeSystemModel", """{"CurrentLifeCount":2}""");
        PlayerData.LoadData();
        LifeSystemData.LoadData();

        Assert.Equal((0, 2), (PlayerData.Coin, LifeSystemData.CurrentLifeCount));
        Assert.Contains("Issue deserializing model PlayerModel", Assert.Single(_host.Logged).Text);
        // The unreadable text is set aside under a second key, so it isn't lost when the area
        // starts over with defaults.
        Assert.StartsWith("""{"coin":500""", Stored.GetText("PlayerModel.damaged"));

        StartAgain();
        PlayerData.LoadData();
        // The damage is reported once: after a restart the area's own key no longer holds the
        // broken text.
        Assert.Empty(_host.Logged);
    }

    [Fact]
    public void A_text_leaves_no_holes()
    {
        Stored.Set("PlayerModel", """{"coin":null,"teamHelpRewardIds":null,"Progress":3}""");
        // A null in the text must not replace the model's list, or code that counts or adds would
        // fail on it.
        Assert.Equal((0, 3), (PlayerData.LoadData().teamHelpRewardIds.Count, PlayerData.Progress));
        PiggyBankData.LoadData();
        // A config that reads as null is refused with an exception, and the config in use stays in
        // place.
        Assert.ThrowsAny<Exception>(() => PiggyBankData.InitializeConfig("null"));
        Assert.True(PiggyBankData.Config.eachLevelGainedCoin > 0);
    }

    [Fact]
    public void Secrets_stay_out_of_the_log()
    {
        Stored.Set(SecretData.KEY, """{"token":"abc123""");
        SecretData.Instance.model.token = "abc123";
        SecretData.SaveData();
        // Both things that are logged in the tests above happen here, an unreadable text and a
        // save before the load. The count makes sure there are lines to search for the token.
        Assert.Equal(2, _host.Logged.Count);
        Assert.DoesNotContain(_host.Logged, line => line.Text.Contains("abc123"));
        Assert.False(Stored.Has(SecretData.KEY + ".damaged"));
    }

    [Fact]
    public void The_values_of_older_builds_are_taken_over_once()
    {
        Stored.Set("Progress", 37);
        Stored.Set("isSoundOn", false);
        Stored.Set("ThemeOrderText", "2, 1,0");
        Stored.Set("ThemeChangePeriodDynamic", "3,x");
        PlayerData.LoadData(convertOldData: true);
        GameSettingsData.LoadData(convertOldData: true);
        Assert.Equal((37, false), (PlayerData.Progress, PlayerData.IsSoundOn));
        Assert.Equal([2, 1, 0], GameSettingsData.Instance.model.ThemeOrder);
        // The entry x is no number, and the list still has its five periods instead of shrinking
        // to the one that could be read.
        Assert.Equal([3, 5, 2, 7, 10], GameSettingsData.ThemeChangePeriodDynamic);

        PlayerData.Progress = 40;
        // The old value 37 is still wanted by convertOldData but must not overwrite the newer 40.
        Assert.Equal(40, PlayerData.LoadData(convertOldData: true).Progress);
    }

    [Fact]
    public void All_that_a_frame_changes_reaches_the_disk_together()
    {
        PlayerData.LoadData();
        LifeSystemData.LoadData();
        PlayerData.Coin = 900;
        _host.Step();
        _host.Finish(Stored.WhenWritten());

        PlayerData.TryUseCoin(900);
        // No frame has run since the coins were spent, so the disk still shows 900. The payment
        // and the life time are then written together, and a crash between them can't keep one
        // without the other.
        Assert.Contains("\"coin\":900", OnDisk(PlayerData.KEY));
        LifeSystemData.AddToLifeQueue(60);
        _host.Step();
        _host.Finish(Stored.WhenWritten());
        Assert.Contains("\"coin\":0", OnDisk(PlayerData.KEY));
        Assert.Contains("\"lifeQueue\":60", OnDisk(LifeSystemData.KEY));
    }

    [Fact]
    public void Areas_begin_with_what_ships_with_the_game()
    {
        // LoadData is not called here: the first access to an area has to supply its values.
        Assert.False(InterstitialData.GetInterstitialConfig(ButtonLocation.FailScreenRestartButton).active);
        Assert.True(InterstitialData.GetInterstitialConfig(ButtonLocation.Other).active);
        Assert.Equal(Enumerable.Range(1, 7), DailyLoginRewardData.Config.giftDataDictionary.Keys);
        Assert.True(PiggyBankData.GetGreatPrice() > 0 && TimedRewardedButtonsData.GetDailyCapForImpression() > 0);
        Assert.True(LevelBasedEconomyData.Instance.model.levelSteps.Count > 0 && StoreData.NewInAppModels.Count > 0);
        Assert.True(BoosterData.BoosterConfigModel.isShuffleOn && LobbyNotificationsConfigData.Instance.model.isDailyQuestNotificationOn);
        Assert.Equal(9, BackToLobbyData.Config.firstReturnToLobbyLevel);
        Assert.Equal(180, QuestData.GetOnLevelFailAddXSeconds());
    }

    [Fact]
    public void A_new_build_brings_its_own_values_and_leaves_the_players_alone()
    {
        PiggyBankData.LoadData();
        var shipped = PiggyBankData.Config.eachLevelGainedCoin;
        PiggyBankData.InitializeConfig("""{"eachLevelGainedCoin":7}""");
        PiggyBankData.AddToCoin(50);
        PiggyBankData.LoadData();
        // The config and the player's coins change independently: a new config of 7 leaves the 50
        // coins, and so does the return to the shipped one.
        Assert.Equal((7, 50), (PiggyBankData.Config.eachLevelGainedCoin, PiggyBankData.Coins));

        PiggyBankData.InitializeConfig(PiggyBankData.GetInitialModel());
        PiggyBankData.LoadData();
        Assert.Equal((shipped, 50), (PiggyBankData.Config.eachLevelGainedCoin, PiggyBankData.Coins));
    }

    /// <summary>
    /// A new Preferences object reads the folder itself, so it doesn't see changes that wait in
    /// memory.
    /// </summary>
    private static string OnDisk(string key) => new Preferences(Folders.Current).GetText(key);

    private void StartAgain()
    {
        _host.Dispose();
        _host = new HeadlessHost(_folder);
    }

    private sealed class SecretModel : DataModel
    {
        public string token = "";
    }

    private sealed class SecretData : BaseData<SecretModel, SecretData>
    {
        /// <summary>
        /// Keeps the text of this area out of the log and prevents the ".damaged" copy.
        /// </summary>
        protected override bool HoldsSecrets => true;
    }
}
