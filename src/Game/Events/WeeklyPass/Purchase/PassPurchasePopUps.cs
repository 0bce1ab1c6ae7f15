/*
 * Shows the pop-ups that sell the weekly pass, its premium tier, or both, on a shared base. A
 * static Build creates each pop-up and lays out its parts once. Activate then runs the same
 * sequence for all of them: it reads the arguments, lets Show fill texts and buttons, completes
 * the opener's flow and sends the opening statistics. Buying is left to the buttons, which get the
 * reasons for the opening from Show. The two pop-ups with the premium tier also report a refusal
 * and their closing.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>What the three pop-ups that sell the pass share.</summary>
public abstract class PassPurchasePopUp : PopUp
{
    /// <summary>
    /// The page named in the display, click and closing reports. PassPurchases.ReportPress writes
    /// the same word out itself, so the two have to change together if presses are to stay on this
    /// page.
    /// </summary>
    private const string PageName = "Activate";

    /// <summary>
    /// Filled by Inject, like the three properties below. Until then they are null in spite of
    /// their types, so constructors and Build must not read them.
    /// </summary>
    protected QiroPassController Pass { get; private set; } = null!;

    protected PremiumPassRepository Repository { get; private set; } = null!;

    protected QiroPassStatSender Stats { get; private set; } = null!;

    protected LiveEventAnalyticsService Analytics { get; private set; } = null!;

    [Inject]
    public void Inject(QiroPassController pass, PremiumPassRepository repository, QiroPassStatSender stats, LiveEventAnalyticsService analytics) =>
        (Pass, Repository, Stats, Analytics) = (pass, repository, stats, analytics);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Missing arguments, or arguments of another type, don't stop the pop-up: it then opens as
        // if from the store, with no completion action and no store reason.
        var arguments = screenArguments as QiroPassPurchasePopUpArguments ?? new(null, QiroPassPurchasePopUpOpenReason.Store, null);

        Show(arguments);
        // The opener hears when the offer is shown, not when it closes.
        CompleteFlow();
        SendOpenedStat(arguments.qiroPassPurchasePopUpOpenReason);
    }

    /// <summary>
    /// Sets texts and buttons for this opening. It runs at each activation, before the opener is
    /// told, so prices and ownership are read anew and a pop-up shown again doesn't keep old ones.
    /// </summary>
    protected abstract void Show(QiroPassPurchasePopUpArguments arguments);

    /// <summary>
    /// Runs last in Activate, when the offer is set and the opener's flow is complete.
    /// </summary>
    protected abstract void SendOpenedStat(QiroPassPurchasePopUpOpenReason reason);

    protected void ReportDisplayed() => Analytics.SendSpecialEventPopupDisplayedStat(Record("popup_displayed"), PageName);

    protected void ReportClosed() => Analytics.SendSpecialEventPopupClosedStat(Record("popup_closed"), PageName);

    /// <summary>Closes it for a player who doesn't buy.</summary>
    protected void TurnDown(Action close)
    {
        // The click is reported before the pop-up is closed, and the signal goes out last, so its
        // listeners hear of the refusal after the closing has been asked for.
        Analytics.SendSpecialEventPopupClickedStat(Record("close"), PageName);
        close();
        SignalBus.Get<FailScreenQiroPassPromotionClickedSignal>().Invoke(ButtonType.CLOSE);
    }

    private OnlineSpecialEvent Record(string action) => Pass.CreateOnlineSpecialEventStat(action, "defaultTheme");
}

/// <summary>Sells the pass alone.</summary>
public sealed class QiroPassPurchasePopUp : PassPurchasePopUp
{
    private readonly QiroPassPurchaseAvatar _avatar = new();
    private readonly QiroPassPurchaseButton _button = new();
    private readonly PassPerk _rewards = new("icons/gift");
    private readonly Label _header = new(name: "Header") { Size = new(860, 0), FitHeight = true, Style = Lettering.Title, Color = Palette.Caption };

    public override string GetName() => PurchasePopUps.Pass;

    protected override void Show(QiroPassPurchasePopUpArguments arguments)
    {
        _header.Text = QiroPassTexts.WithPassName("QIRO_PASS_BUY_HEADER");
        _rewards.Text = QiroPassTexts.WithPassName("QIRO_PASS_BUY_REWARDS");
        _avatar.Show();
        _button.Activate(arguments.qiroPassPurchasePopUpOpenReason, arguments.openStoreReason);
    }

    protected override void SendOpenedStat(QiroPassPurchasePopUpOpenReason reason)
    {
        // The opening goes to two receivers: the pass's own statistics also take the player's
        // weekly history, the live event analytics the reason alone.
        Stats.SendQiroPassPurchasePopUpOpenedStat(Pass.QiroPassWeeklyUserHistory, reason);
        Analytics.SendQiroPassPurchasePopUpOpenedStat(reason);
    }

    [Template(UIData.TemplateFolder + PurchasePopUps.Pass), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroPassPurchasePopUp();
        // The heart line needs no field, because Show doesn't touch it: its text comes straight
        // from the key, whereas PremiumPassPurchaseText puts the configured number of lives into
        // the same sentence.
        return MessageLayout.BuildWithScenery(
            popUp, PurchasePopUps.Pass, Text.Of(QiroPassTexts.PassName), popUp.OnCloseButtonDown, "headers/pass",
            [popUp._header, popUp._avatar.Element, popUp._rewards, new PassPerk("icons/heart") { Text = Text.Of("QIRO_PASS_BUY_8LIVES") }, popUp._button.Button]);
    }
}

/// <summary>Sells the premium tier, alone or with the pass.</summary>
public sealed class PremiumPassPurchasePopUp : PassPurchasePopUp
{
    private readonly PremiumPassPurchaseText _texts = new();
    private readonly PremiumPassPurchaseButton _button = new();
    private PremiumPassPurchaseService _premium = null!;

    /// <summary>
    /// Overloads the inherited Inject, whose parameters differ, and doesn't replace it: the shared
    /// properties still come through that one.
    /// </summary>
    [Inject]
    public void Inject(PremiumPassPurchaseService premium) => _premium = premium;

    public override string GetName() => PurchasePopUps.Premium;

    /// <summary>
    /// The base method is passed as a delegate. Without "base" it would be this override, and
    /// TurnDown would call it again without end.
    /// </summary>
    public override void OnCloseButtonDown() => TurnDown(base.OnCloseButtonDown);

    /// <summary>
    /// The report hangs on the deactivation and not on the close button, so it is sent whatever led
    /// to the closing.
    /// </summary>
    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        ReportClosed();
    }

    protected override void Show(QiroPassPurchasePopUpArguments arguments)
    {
        _texts.ActivateText(Repository);
        // If tickets can pay for the pass, the button offers a player without one the upgrade
        // product. IsOnlyPremium then decides whether that product still costs its price or the
        // tickets cover the tier as well.
        if (Pass.IsAvailableToUseForFreePremium())
            _button.ActivateForFreeQiroPass(arguments.qiroPassPurchasePopUpOpenReason, arguments.openStoreReason, Pass.IsOnlyPremium);
        else
            _button.Activate(arguments.qiroPassPurchasePopUpOpenReason, arguments.openStoreReason);
    }

    protected override void SendOpenedStat(QiroPassPurchasePopUpOpenReason reason)
    {
        // The state is asked at the opening. Any state but Upgrade counts as a purchase of the
        // tier, also NotPurchased with tickets at hand, although the button then sells the upgrade
        // product.
        if (_premium.GetPremiumPassPurchaseState() == PremiumPassPurchaseState.Upgrade)
        {
            Stats.SendPremiumPassUpgradePopUpOpenedStat(Pass.QiroPassWeeklyUserHistory, reason);
            Analytics.SendPremiumPassUpgradePopUpOpenedStat(reason);
        }
        else
        {
            Stats.SendPremiumPassPurchasePopUpOpenedStat(Pass.QiroPassWeeklyUserHistory, reason);
            Analytics.OnPremiumPassPurchaseScreenOpened(reason);
        }
    }

    [Template(UIData.TemplateFolder + PurchasePopUps.Premium), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new PremiumPassPurchasePopUp();
        // The premium lines go into the layout here as the same objects that ActivateText fills
        // later, so Show needn't touch the layout.
        return MessageLayout.BuildWithScenery(
            popUp, PurchasePopUps.Premium, Text.Of(QiroPassTexts.PremiumName), popUp.OnCloseButtonDown, "headers/pass", [.. popUp._texts.Lines, popUp._button.Button]);
    }
}

/// <summary>Sells the pass and the premium tier side by side.</summary>
public sealed class QiroAndPremiumPassPurchasePopUp : PassPurchasePopUp
{
    private readonly PremiumPassPurchaseText _texts = new();
    private readonly PassPerk _passRewards = new("icons/gift");
    private readonly QiroPassPurchaseButton _passButton = new();
    private readonly PremiumPassPurchaseButton _premiumButton = new();

    public override string GetName() => PurchasePopUps.Double;

    public override void OnCloseButtonDown() => TurnDown(base.OnCloseButtonDown);

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        ReportClosed();
    }

    protected override void Show(QiroPassPurchasePopUpArguments arguments)
    {
        var (reason, storeReason) = (arguments.qiroPassPurchasePopUpOpenReason, arguments.openStoreReason);
        _texts.ActivateText(Repository);
        _passRewards.Text = QiroPassTexts.WithPassName("QIRO_PASS_BUY_REWARDS");
        _passButton.Activate(reason, storeReason);
        // The constant false keeps a price on the premium tier. The tickets pay for the pass,
        // which has its own button beside this one, so for a player without a pass this button
        // offers the upgrade at its price.
        if (Pass.IsAvailableToUseForFreePremium())
            _premiumButton.ActivateForFreeQiroPass(reason, storeReason, isOnlyPremiumQiroPassToggleActive: false);
        else
            _premiumButton.Activate(reason, storeReason);
    }

    protected override void SendOpenedStat(QiroPassPurchasePopUpOpenReason reason)
    {
        Stats.SendQiroPassDoublePurchasePopUpOpenedStat(Pass.QiroPassWeeklyUserHistory, reason);
        Analytics.SendQiroPassDoublePurchasePopUpOpenedStat(reason);
        ReportDisplayed();
    }

    [Template(UIData.TemplateFolder + PurchasePopUps.Double), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroAndPremiumPassPurchasePopUp();
        var explanation = new Label(Text.Of("PREMIUM_PASS_DOUBLE_POP_UP_1")) { Size = new(860, 0), FitHeight = true, Style = Lettering.Body, Color = Palette.Plum };
        return MessageLayout.Build(
            popUp, PurchasePopUps.Double, Text.Of(QiroPassTexts.PassName), popUp.OnCloseButtonDown,
            explanation,
            Offer("Pass", QiroPassTexts.PassName, [popUp._passRewards, new PassPerk("icons/heart") { Text = Text.Of("QIRO_PASS_BUY_8LIVES") }], popUp._passButton.Button),
            Offer("Premium", QiroPassTexts.PremiumName, popUp._texts.Lines, popUp._premiumButton.Button));
    }

    /// <summary>
    /// The name goes to the column itself, while the title is what the player reads. The perks keep
    /// the caller's order between title and button.
    /// </summary>
    private static Column Offer(string name, string title, IReadOnlyList<PassPerk> perks, BigButton button) =>
        new(18, name) { Content = [new Label(Text.Of(title)) { Style = Lettering.Title, Color = Palette.Caption }, .. perks, button] };
}

/// <summary>The player, as the owner of a pass looks to others.</summary>
internal sealed class QiroPassPurchaseAvatar : Component
{
    /// <summary>
    /// Takes the place of the player's own frame, both as the frame's id and to look up the
    /// matching cosmetic, so the picture has the look of a pass before one is bought.
    /// </summary>
    private const int PassFrame = 1;

    private readonly AvatarDisplayer _avatar;
    private readonly PlayerNameDisplayer _name;
    private IPlayerCredentialsService _credentials = null!;

    public QiroPassPurchaseAvatar()
    {
        var name = new Label(name: "Player name") { Size = new(480, 90), Style = Lettering.OneLine(60) with { Align = TextAlign.Left }, Color = Palette.Plum };
        _name = new(name);
        // The row holds the name displayer and this component beside the visible parts, so whoever
        // adds Element to a layout brings all of them into the scene.
        Element = new Row(40, "Avatar") { Content = [AvatarDisplayer.Make(210, out _avatar), name, _name, this] };
    }

    public Row Element { get; }

    [Inject]
    public void Inject(IPlayerCredentialsService credentials) => _credentials = credentials;

    /// <summary>
    /// Reads the player's data at each call, so a new name or badge appears at the next opening.
    /// The credentials must have been injected by then.
    /// </summary>
    public void Show()
    {
        // Both flags are true whatever the player owns, because the row previews what buying
        // brings.
        _name.Activate(CredentialsUtils.GetPlayerUsername(), isPremium: true, isQiroPassActive: true);
        // Badge and icon are the ones the player has selected; the frame is the part that is
        // replaced.
        var worn = _credentials.Cosmetics;
        _avatar.Initialize(
            _credentials.GetPlayerIconId(), PassFrame, _credentials.GetSocialAvatarUrlToShow(), isLocalPlayer: false,
            worn.GetSelectedId(CosmeticType.AvatarBadge), worn.GetSelectedId(CosmeticType.AvatarIcon), LegacyCosmetics.Frame(PassFrame));
    }
}
