/*
 * Explains the weekly pass with a headline, three cards and a closing text that come in one after
 * the other. Build makes the scene once and ties the tap on the dim background to
 * OnCloseButtonDown; Activate fills in the texts that contain the pass name. Showing, tapping and
 * closing each send their own record to the analytics, all under the same page name.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Explains the pass, one step after the other. A tap anywhere closes it.</summary>
public sealed class QiroPassInfoPopUp : UnfoldingInfoPopUp
{
    private const string PageName = "Info";
    private const string HeaderKey = "QIRO_PASS_INFO_1";
    private const string ExplanationKey = "QIRO_PASS_INFO_ACTIVATE";
    /// <summary>
    /// The gap between two starts: the five elements begin at 0, 0.25, 0.5, 0.75 and 1 second.
    /// </summary>
    private const float StepSeconds = 0.25f;

    /// <summary>
    /// Empty until Activate, which sets the text again at each showing.
    /// </summary>
    private readonly Headline _header = new("");
    private readonly Label _explanation = new(name: "Explanation") { Size = new(940, 0), FitHeight = true, Style = Lettering.Edged(56) with { Wrap = true, EvenLines = true } };
    private QiroPassController _pass = null!;
    private LiveEventAnalyticsService _analytics = null!;

    [Inject]
    public void Inject(QiroPassController pass, LiveEventAnalyticsService analytics) => (_pass, _analytics) = (pass, analytics);

    public override string GetName() => QiroPassScreens.Info;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _header.Text = QiroPassTexts.WithPassName(HeaderKey);
        // The translated name is filled in with its colour tag first, and the right-to-left fix
        // then works on the whole text, with at most 50 characters to a line.
        _explanation.Text = LocalizationUtil.ApplyRTLfix(
            LocalizationUtil.Fill(ExplanationKey, (QiroPassTexts.PassName, $"<color=#fed912>{LocalizationUtil.GetTranslation(QiroPassTexts.PassName)}</color>")),
            lineCharacterLimit: 50);
        // The side is chosen at each showing, so it follows a change of language.
        _explanation.Style = _explanation.Style with { Align = Localisation.IsRightToLeft ? TextAlign.Right : TextAlign.Left };
        _analytics.SendSpecialEventPopupDisplayedStat(Record("popup_displayed"), PageName);
    }

    /// <summary>
    /// Records only the tap; the closing itself is recorded by OnClosing.
    /// </summary>
    public override void OnCloseButtonDown()
    {
        base.OnCloseButtonDown();
        _analytics.SendSpecialEventPopupClickedStat(Record("close"), PageName);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        _analytics.SendSpecialEventPopupClosedStat(Record("popup_closed"), PageName);
    }

    /// <summary>
    /// The controller makes the record, so all three events describe the pass in the same way and
    /// differ in the action.
    /// </summary>
    private OnlineSpecialEvent Record(string action) => _pass.CreateOnlineSpecialEventStat(action, "defaultTheme");

    [Template(UIData.TemplateFolder + QiroPassScreens.Info), UIScreen]
    private static SceneObject Build()
    {
        var (popUp, dim) = (new QiroPassInfoPopUp(), new Dim());
        dim.Clicked += popUp.OnCloseButtonDown;
        Element[] steps = [popUp._header, Card("icons/cup", "QIRO_PASS_INFO_CUPS"), Card("icons/gift", "QIRO_PASS_INFO_STEPS"), Card("icons/vault", "QIRO_PASS_INFO_BANK"), popUp._explanation];
        // The start time comes from the place in the array, so a new card needs only its position
        // there.
        foreach (var (index, step) in steps.Index())
            step.Add(new QiroPassInfoPopUpElement { StartTime = index * StepSeconds });
        return new Slot(QiroPassScreens.Info) { Inset = default, Content = [new Valley(), dim, new Column(64) { Content = [.. steps] }, popUp] };
    }

    /// <summary>
    /// The translation key serves twice, as the plate's name and as the source of its text.
    /// </summary>
    private static Plate Card(string icon, string text) => new(Moulds.Card, text)
    {
        Size = new(940, 340),
        Content =
        [
            new Picture(icon) { Size = new(230), KeepShape = true, Shadow = 10 }.At(Side.Left, 40, 6),
            new Label(Text.Of(text)) { Inset = new(310, 40, 34, 40), Style = Lettering.Plain(54) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}
