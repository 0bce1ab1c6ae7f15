using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Events.MiniGames.Scripted.Looks;

/// <summary>The pop-up in which a player without acorns can fetch some, for coins or for money.</summary>
internal static class AcornOffer
{
    [Template("Scripted/AcornOffer")]
    private static SceneObject Popup()
    {
        var view = new DynamicMiniGamePopupView();
        var panel = new Panel(Text.Of("ACORN_OFFER_TITLE"), view.Close) { Size = new(960, 900) };
        var text = new Label(Text.Of("ACORN_OFFER_TEXT"), "Text") { Size = new(800, 130), Offset = new(0, 250), Style = Lettering.Body, Color = Palette.Plum };
        var (coins, coinAmount) = Card("Buy with coins", new BigButton("0", icon: "icons/coin"), -215);
        var (money, moneyAmount) = Card("Buy with money", new BigButton("0"), 215);
        panel.Content = [text, coins.Parent!, money.Parent!];
        var script = new DynamicMiniGameBehaviour
        {
            Controller = "offer",
            Bindings =
            [
                new("coins", coins), new("coins.price", coins.Label), new("coins.amount", coinAmount),
                new("money", money), new("money.price", money.Label), new("money.amount", moneyAmount), new("money.card", money.Parent!),
            ],
        };
        return new Slot("Acorn offer") { Inset = default, Content = [new Dim(), panel, view, script] };
    }

    /// <summary>A script's words in the form of all lobby tutorials. The script says what they point at.</summary>
    [Template("Scripted/Tutorial")]
    private static SceneObject Tutorial() =>
        TutorialCanvas.Build("Scripted tutorial", new CanvasStep(Text.Of("ACORN_DROP_TUTORIAL"), "aim") { IsOnlyShown = true, Exercise = Drop });

    [Template(RewardLooks.Folder + "acorns")]
    private static SceneObject Acorns() => RewardLooks.Currency("icons/acorn");

    private static void Drop(Subscriptions listeners, Action onDone) => listeners.On<MiniGameDynamicCurrencySpentSignal>(onDone);

    private static (BigButton Button, Label Amount) Card(string name, BigButton button, float x)
    {
        (button.Name, button.Size, button.Offset, button.Spends) = (name, new(350, 150), new(0, -140), true);
        var amount = new Label("0", "Amount") { Size = new(300, 90), Offset = new(0, -4), Style = Lettering.Edged(72) };
        _ = new Plate(Moulds.Card, $"{name} card")
        {
            Size = new(400, 480), Offset = new(x, -110), Content = [new Picture("icons/acorn", "Picture") { Size = new(170), Offset = new(0, 110) }, amount, button],
        };
        return (button, amount);
    }
}
