using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>However often and from wherever the game is told to start over, one chain runs and one lobby opens.</summary>
public sealed class SoftRestartTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 12 };
    private readonly Subscriptions _subscriptions = new();
    private int _restarts;
    private int _lobbies;

    public SoftRestartTests() => _subscriptions.On<GameRestartSignal>(() => _restarts++).On<AppLoadedSignal>(() => _lobbies++);

    private int Logins => _game.Network.Requests.Count(request => request.Address.AbsolutePath.EndsWith("/login"));

    public void Dispose()
    {
        _subscriptions.Dispose();
        _game.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_callers_at_once_get_one_restart(bool inLevel)
    {
        _game.Toggles["level_recovery_mode"] = false;
        _game.Start();
        if (inLevel)
            _game.EnterLevel();

        GameManager.RestartGame("missing_levels");
        _game.Step();
        GameManager.RestartGame("profile_update");
        _game.RunUntil(() => _lobbies == 2);
        _game.Run(2);
        _game.SendReports();

        Assert.Equal((1, 2, 2), (_restarts, _lobbies, Logins));
        Assert.EndsWith("type<>missing_levels<>", Assert.Single(_game.Metrics("soft_reload")));
        Assert.Single(Stage.FindAll<UIContainer>());
    }

    [Fact]
    public void What_waits_behind_an_open_pop_up_does_not_begin_while_the_game_ends()
    {
        _game.Start();
        var (queue, hasBegun) = (_game.Get<IActionSequencerService>(), false);
        queue.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<ScreenArguments>("PurchaseFailedPopUp", new(null), Layer.BaseLayer));
        queue.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(1, () => hasBegun = true));
        _game.WaitForScreen("PurchaseFailedPopUp");

        GameManager.RestartGame("test");
        _game.RunUntil(() => _lobbies == 2);

        Assert.False(hasBegun);
    }

    [Theory]
    [InlineData("/client/config")]
    [InlineData("/login")]
    [InlineData("/get-config")]
    [InlineData("/session-probe")]
    [InlineData("/get-sticky-config")]
    public void A_restart_in_the_middle_of_the_start_ends_that_chain(string call)
    {
        _game.BeginStart().Forget();
        _game.RunUntil(() => _game.Network.Requests.Any(request => request.Address.AbsolutePath.Contains(call)));
        var before = Logins;

        GameManager.RestartGame("test");
        _game.RunUntil(() => _lobbies > 0);
        _game.Run(20);

        Assert.Equal((1, 1, before + 1), (_restarts, _lobbies, Logins));
        Assert.False(BaseData.PreventObscuredSave);
        Assert.Empty(Stage.FindAll<LoadingPanel>());
    }

    [Fact]
    public void A_restart_takes_the_question_for_the_terms_along_and_asks_anew()
    {
        _game.AsksForTerms = true;
        _game.BeginStart().Forget();
        _game.RunUntil(() => _game.CanPress("LEGAL_ACCEPT"));

        GameManager.RestartGame("test");
        _game.RunUntil(() => !_game.CanPress("LEGAL_ACCEPT"));
        _game.PressWhenReady("LEGAL_ACCEPT");
        _game.RunUntil(() => _lobbies > 0);

        Assert.Equal(1, Logins);
    }

    [Fact]
    public void A_deleted_account_does_not_come_back_at_an_offline_start()
    {
        _game.Start();
        _game.AllowErrors("");
        _game.Services.Create<RemoveUserDataCommand>().Execute();
        _game.RunUntil(() => _restarts == 1);
        _game.Network.IsConnected = false;
        _game.RunUntil(() => _game.CanPress("TRY_AGAIN"));
        _game.Close();

        _game.BeginStart().Forget();
        _game.RunUntil(() => _game.CanPress("TRY_AGAIN"));

        Assert.Equal(0, PlayerData.Progress);
        Assert.Empty(Directory.GetFiles(_game.DataFolder, "*.json", SearchOption.AllDirectories).Select(Path.GetFileNameWithoutExtension)
            .Intersect(["LoginResponse", "LevelStateData", "ReplicatedStateData", "AdminConfig"]));
    }
}
