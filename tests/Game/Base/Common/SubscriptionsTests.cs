using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Common;

public sealed class SubscriptionsTests
{
    [Fact]
    public void Listeners_that_fail_cost_neither_the_win_nor_each_other()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var coins = PlayerData.Coin;
        var heard = 0;
        using var subscriptions = new Subscriptions()
            .On(SignalBus.Get<PreLevelWinSignal>(), (_, _, _) => throw new InvalidOperationException("before the win"))
            .On<PreLevelWinSignal>(() => heard++)
            .On<LevelWonSignal>(() => throw new InvalidOperationException("after the win"))
            .On<LevelWonSignal>(() => heard++);
        game.ExpectError("before the win");
        game.ExpectError("after the win");

        game.WinLevel();
        game.GoHome();

        Assert.Equal((2, 12), (heard, PlayerData.Progress));
        game.RunUntil(() => PlayerData.Coin > coins);
    }

    [Fact]
    public void They_end_with_their_component_and_leave_other_listeners_alone()
    {
        using var host = new HeadlessHost();
        var heard = new List<string>();
        var view = new View();
        Stage.Scenes.Active.Add(new SceneObject("View") { view });
        Subscriptions.Of(view).On(SignalBus.Get<Keyed>(), "mine", heard.Add).On(SignalBus.Get<Phased>(), heard.Add, SignalCallbackPhase.Late);
        SignalBus.Get<Phased>().Subscribe(text => heard.Add($"other {text}"));

        Raise("first");
        view.Owner.DestroyNow();
        Raise("second");

        Assert.Equal(["first", "other first", "first", "other second"], heard);

        static void Raise(string text)
        {
            SignalBus.Get<Keyed>().Invoke("mine", text);
            SignalBus.Get<Keyed>().Invoke("another", text);
            SignalBus.Get<Phased>().Invoke(text);
        }
    }

    private sealed class View : Component;

    private sealed class Keyed : IdentitySignal<string, string>;

    private sealed class Phased : PhaseSignal<string>;
}
