/*
 * Shows the gift of a welcome link and lets the player take it with one button.
 * WelcomeBackScreenArguments brings the gift and the callback that grants it. Activate fills the
 * picture, the amount and the header, and OnClaimRewards runs the callback and closes the screen.
 * Build places the objects held in the screen's fields, so Activate only has to change their
 * contents.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <param name="giftData">The gift that is shown.</param>
/// <param name="onClaimed">Called when the player takes it, before the screen closes.</param>
public sealed class WelcomeBackScreenArguments(GiftData giftData, Action onClaimed) : ScreenArguments
{
    public GiftData GiftData => giftData;

    public Action OnClaimed => onClaimed;
}

/// <summary>Greets a player who came by a welcome link.</summary>
public sealed class WelcomeBackScreen : Screen
{
    public const string Name = "WelcomeBackScreen";

    private readonly WinScreenCongratsLetters _congratsLetters = new() { Size = new(860, 180) };
    private readonly Picture _picture = new(name: "Gift") { Offset = new(0, 230), Size = new(520), KeepShape = true, Shadow = 16 };
    private readonly Label _coinAmountText = new("", "Amount") { Offset = new(0, -110), Size = new(800, 180), Style = Lettering.On(Tone.Violet, 150) };

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // The screen can't do without its own kind of arguments: null or another type ends in an
        // exception here at the latest.
        var gift = ((WelcomeBackScreenArguments)screenArguments!).GiftData;
        (_picture.Art, _coinAmountText.Text) = gift.giftType == GiftType.Coin
            ? ("icons/coins-large", Localisation.Number(gift.amount))
            : (GiftLook.IconOf(gift), GiftLook.AmountOf(gift));
        _picture.PopIn();
        _congratsLetters.Prepare(Localisation.Get("WELCOME_BACK_GIFT_HEADER"));
        _congratsLetters.Activate(isSoundOn: true);
    }

    public void OnClaimRewards()
    {
        // Ignores a press that arrives when the screen is not shown. The callback doesn't look at
        // the claimed flag itself, so a second call would queue the gifts again.
        if (!IsShown)
            return;

        ((WelcomeBackScreenArguments)LastScreenArguments!).OnClaimed();
        // Closing comes after the callback, so the gifts are already queued when the screen goes.
        // If the callback throws, the screen stays open.
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        // The slot is the root, and the screen is one of its children beside the pictures and
        // labels it controls. A new visible field must also be listed in Content, or changing it
        // in Activate shows nothing.
        var screen = new WelcomeBackScreen { CurrencyPanelVisibility = new(ShowCoin: true) };
        return new Slot(Name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Celebration(230), screen._congratsLetters, screen._picture, screen._coinAmountText,
                new Label(Text.Of("WELCOME_BACK_GIFT_TEXT")) { Offset = new(0, -270), Size = new(940, 90), Style = Lettering.Edged(58) },
                new Slot("Account") { Anchor = Side.Bottom, Offset = new(0, 620), Size = new(920, 440), Content = [Templates.Create(FacebookConnectPopup.Template)] },
                new BigButton(Text.Of("CLAIM"), screen.OnClaimRewards) { Name = "Claim", Dock = Side.Bottom, Offset = new(0, 150) },
                screen,
            ],
        };
    }
}
