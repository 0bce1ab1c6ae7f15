using Oravine.Engine.Hosting;
using Oravine.Engine.Injection;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Xunit;

namespace Oravine.Game.Tests.Play;

public sealed class BoardSequenceTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.StartServices();

    public BoardSequenceTests()
    {
        Stage.Add(new SceneObject("Game") { new BoardSequence() });
        _host.Step();
    }

    public void Dispose()
    {
        _host.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_won_board_counts_at_once_and_leads_to_the_next()
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        Assert.Equal(1, PlayerData.Progress);
        Assert.True(PlayerData.Coin > 0);

        _host.RunUntil(() => _host.IsVisible("NEXT_BOARD"));
        _host.Press("NEXT_BOARD");
        _host.Run(0.5);
        Assert.Equal("Level 2", _host.Text("Headline"));
    }

    [Fact]
    public void A_lost_board_offers_another_try()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(1);
        _host.RunUntil(() => _host.IsVisible("TRY_AGAIN"));
        _host.Press("TRY_AGAIN");
        _host.Run(0.5);

        Assert.Equal(0, PlayerData.Progress);
        Assert.Equal("Level 1", _host.Text("Headline"));
        Assert.False(_host.IsVisible("TRY_AGAIN"));
    }
}
