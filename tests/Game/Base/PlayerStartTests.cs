/*
 * Checks how a player's stored data come up when the game starts. Start runs the loading command
 * and then the session command, in that order, against the preferences, and the tests read the
 * outcome from the static data classes. A second Start within a test plays the next launch on what
 * the first one left.
 */
using Oravine.Engine.Hosting;
using Oravine.Engine.Storage;
using Oravine.Game.Base.PlayerData;
using Xunit;

namespace Oravine.Game.Tests.Base;

public sealed class PlayerStartTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    private static IPreferences Stored => Preferences.Current;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void All_areas_load_whatever_is_wrong_with_one()
    {
        Stored.Set("Progress", 37);
        Stored.Set("GameSettingsModel", "{{");
        Stored.Set("PiggyBankDataModel", """{"variables":{"coin":88}}""");
        Start();

        // The broken settings cost one log entry and still give a model with a StackSize of 7,
        // while the 37 and the 88 stored beside them arrive.
        Assert.Contains("GameSettingsModel", Assert.Single(_host.Logged).Text);
        Assert.Equal((37, 88, 7), (PlayerData.Progress, PiggyBankData.Coins, GameSettingsData.Instance.model.StackSize));
        Assert.False(Stored.Has("Progress"));
        Assert.True(Stored.Has("BannerConfigDataModel") && Stored.Has("CurtainConfigDataModel"));
    }

    [Fact]
    public void A_new_player_begins_with_some_coins_and_keeps_those_that_were_bought()
    {
        Start();
        var initial = PlayerData.Coin;
        Assert.True(initial > 0);
        PlayerData.AddToCoinQueue(1000);
        // This launch moves the 1000 queued coins into the balance, which is why both totals agree
        // afterwards.
        Start();
        Assert.Equal((initial + 1000, initial + 1000, 2), (PlayerData.Coin, PlayerData.CoinExcludingQueue, PlayerData.SessionCount));
    }

    private void Start()
    {
        _host.Finish(new LoadLegacyDataCommand().ExecuteAsync());
        _host.Finish(new BeginSessionCommand().ExecuteAsync());
    }
}
