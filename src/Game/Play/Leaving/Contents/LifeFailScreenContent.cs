using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>The life, or the ticket, that goes with a lost attempt.</summary>
public sealed class LifeFailScreenContent : FailScreenContent
{
    private readonly Badge _loss = new("-1") { Anchor = Side.TopRight, Offset = new(-24, -40), Scale = new(1.7f) };
    private readonly Picture _heart;
    private IGameStateManager _game = null!;

    public LifeFailScreenContent() : base(nameof(LifeFailScreenContent)) => Showcase.Add(_heart = new() { Size = new(300), Shadow = 12, Content = [_loss] });

    [Inject]
    public void Inject(IGameStateManager game) => _game = game;

    public override void Activate()
    {
        var isTicket = PayForAttemptCommand.CostsTicket(_game.GameState);
        var isFree = !isTicket && LifeSystemData.IsInLimitlessLife();
        (_heart.Art, _loss.Active) = (isTicket ? "icons/ticket" : isFree ? "icons/life-infinite" : "icons/heart", !isFree);
        Message.Text = Text.Of(isTicket ? "LEAVING_COSTS_TICKET" : isFree ? "LEAVING_IS_FREE" : "LEAVING_COSTS_LIFE");
        base.Activate();
    }
}
