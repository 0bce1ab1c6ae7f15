using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Leaving;

/// <summary>The life, or the ticket, that goes with a lost attempt.</summary>
internal static class LifeFailScreenContent
{
    public static FailScreenContent Build()
    {
        var heart = new Picture { Size = new(300), Shadow = 12 };
        var loss = new Badge("-1") { Anchor = Side.TopRight, Offset = new(-24, -40), Scale = new(1.7f) };
        heart.Add(loss);
        var message = MessageLayout.Message();
        var view = new Column(44, "Life") { Content = [heart, message] };
        return new("LifeFailScreenContent", view, Activate: () =>
        {
            var isTicket = PayForAttemptCommand.CostsTicket(ServiceLocator.Get<GameStateManager>()!.GameState);
            var isFree = !isTicket && LifeSystemData.IsInLimitlessLife();
            (heart.Art, loss.Active) = (isTicket ? "icons/ticket" : isFree ? "icons/life-infinite" : "icons/heart", !isFree);
            message.Text = Text.Of(isTicket ? "LEAVING_COSTS_TICKET" : isFree ? "LEAVING_IS_FREE" : "LEAVING_COSTS_LIFE");
        });
    }
}
