using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyChainTests
{
    private static int CoinsOnTheirWay => PlayerData.Instance.model.coinQueue;

    private static TestGame BackFromAWin(bool speedUp)
    {
        var game = new TestGame { Level = 12, Toggles = { ["speed_up_lobby_animations"] = speedUp, ["level_streak_280"] = false } }.Start();
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
        game.RunUntil(() => !UIContainer.Instance!.Curtain.BlocksInput);
        game.Step();
        return game;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lobby_takes_input_once_the_won_coins_have_arrived(bool speedUp)
    {
        using var game = BackFromAWin(speedUp);
        var end = new SignalAwaiter<LobbyReturnActionsEndSignal>().AwaitSignalAsync();
        Assert.True(CoinsOnTheirWay > 0);
        Assert.False(game.CanPress("Play"));

        // With the speed-up the play button itself shows that it rests.
        Assert.Equal(!speedUp, LobbyScreen.Current!.PlayButton.Button.IsInteractable);

        game.Finish(end);
        Assert.Equal(0, CoinsOnTheirWay);
        Assert.True(game.CanPress("Play"));
    }

    [Fact]
    public void What_waits_behind_a_popup_does_not_begin_when_the_window_closes_over_it()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (popup, hasBegun) = (new Shown(), false);
        UIContainer.Instance!.Owner.Add(new SceneObject("Pop-up") { popup });
        game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, popup.Turn);
        game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 1, () => hasBegun = true));
        game.RunUntil(() => popup.Turn.IsRunning);
        game.Close();
        Assert.Equal((true, false), (popup.Turn.IsCompleted, hasBegun));
    }

    [Fact]
    public void No_level_opens_under_a_greeting_that_is_still_on_its_way()
    {
        using var game = new TestGame { Level = 12 };
        var greeting = new Shown().Turn;
        _ = game.BeginStart();
        SignalBus.Get<WelcomeManagerStartSignal>().Subscribe(() => game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, greeting));
        game.RunUntil(() => greeting.IsRunning);
        game.Run(0.5);
        Assert.False(game.CanPress("Play"));

        greeting.Complete();
        game.RunUntil(() => game.CanPress("Play"));
    }

    private sealed class Shown : Component
    {
        public GameAction Turn { get; } = new UntilClosed();

        protected override void OnDestroy() => Turn.Complete();

        private sealed class UntilClosed() : GameAction(priority: 0);
    }
}
