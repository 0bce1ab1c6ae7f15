using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Base.Player;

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

        Assert.Contains("GameSettingsModel", Assert.Single(_host.Logged).Text);
        Assert.Equal((37, 88, 7), (PlayerData.Progress, PiggyBankData.Coins, GameSettingsData.Instance.model.StackSize));
        Assert.False(Stored.Has("Progress"));
        Assert.True(Stored.Has("BannerConfigDataModel") && Stored.Has("CurtainConfigDataModel"));
    }

    [Fact]
    public void A_hundred_areas_load_in_their_order_and_read_what_they_wrote()
    {
        var loaded = new List<string>();
        void Hear(Type model) => loaded.Add(model.Name);
        SignalBus.Get<LegacyDataModelSavedSignal>().Subscribe(Hear);
        Load();
        SignalBus.Get<LegacyDataModelSavedSignal>().Unsubscribe(Hear);

        Assert.Equal(["EloModel", "GameSettingsModel", "LevelOptionsModel", "LifeSystemModel"], loaded.Take(4));
        Assert.True(loaded.IndexOf("PlayerModel") < loaded.IndexOf("StoreDataModel") && loaded.IndexOf("StoreDataModel") < loaded.IndexOf("PremiumPassDataModel"));
        Assert.True(loaded.Distinct().Count() >= 100, $"{loaded.Count} areas");

        var written = loaded.ToDictionary(name => name, name => Stored.GetText(name));
        BaseData.Forget();
        Load();
        Assert.All(written, area => Assert.Equal(area.Value, Stored.GetText(area.Key)));
        Assert.Empty(_host.Logged);
    }

    [Theory]
    [InlineData(QiroMasterJoinState.NotJoined, 5, 7)]
    [InlineData(QiroMasterJoinState.Joined, 5, 2)]
    public void The_tries_of_older_builds_are_taken_over_once(QiroMasterJoinState league, int progress, int tries)
    {
        PlayerData.Progress = progress;
        LevelOptionsData.Instance.model.levelTryCounts = [3, 0, 7];
        QiroMasterPlayersBlocksData.Instance.model.levelTryCount = 2;
        QiroMasterPlayersBlocksData.Instance.model.qiroMasterJoinState = league;
        _host.Finish(new TryMigrateLevelAttemptNumberCommand().ExecuteAsync());
        Assert.Equal(tries, LevelOptionsData.AttemptNumber);

        LevelOptionsData.IncreaseLevelAttemptNumber();
        _host.Finish(new TryMigrateLevelAttemptNumberCommand().ExecuteAsync());
        Assert.Equal(tries + 1, LevelOptionsData.AttemptNumber);
    }

    [Fact]
    public void A_new_player_begins_with_some_coins_and_keeps_those_that_were_bought()
    {
        Start();
        var initial = PlayerData.Coin;
        Assert.True(initial > 0);
        PlayerData.AddToCoinQueue(1000);
        Start();
        Assert.Equal((initial + 1000, initial + 1000, 2), (PlayerData.Coin, PlayerData.CoinExcludingQueue, PlayerData.SessionCount));
    }

    private void Load() => _host.Finish(new LoadLegacyDataCommand().ExecuteAsync());

    private void Start()
    {
        Load();
        PlayerData.StartNewSession();
        new SettlePlayerDataCommand().Execute();
    }
}
