using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>
/// Announces what the player has just unlocked. Where that is only a name, since a lesson explains the thing when it comes,
/// the card goes by itself, or with a tap anywhere.
/// </summary>
public sealed class FeatureUnlockPopupView : PopupViewBase, IPopupDataInitializable<WinScreenFeatureProgressData>
{
    public const string Asset = "Popups/FeatureUnlock";

    private const float SecondsOfName = 2.2f;

    private readonly Label _headerText = new(name: "Header") { Size = new(820, 110), Style = Lettering.On(Tone.Blue, 88) };
    private readonly Label _description = MessageLayout.Message();
    private readonly Slot _featureImageHolder = new("Picture") { Size = new(400), Offset = new(0, 10) };
    private readonly BigButton _great;
    private readonly Button _anywhere;
    private readonly Scenario _showScenarioTbb;
    private WinScreenFeatureProgressData _data = null!;

    private FeatureUnlockPopupView()
    {
        _great = new(Text.Of("level_complete_unlock_button"), Close) { Name = "Great" };
        _anywhere = new("Great", Close) { Inset = default, PressedScale = 1, AnswersHover = false };
        // The clock of the time-based bonus rings as it comes.
        _showScenarioTbb = new() { _ => PopIn().Forget(), _ => _featureImageHolder.PunchScale(new(0.25f), 0.8f, swings: 12).Unscaled() };
    }

    public void Initialize(WinScreenFeatureProgressData data)
    {
        _data = data;
        var unlock = data.CurrentFeatureTypeToViewData!;
        unlock.Instantiate(_featureImageHolder);
        if (unlock.GetTitle() is var title && title != default)
            GetBelow<Headline>()!.Text = title;
        _headerText.Text = unlock.GetHeader();
        var description = unlock.DescriptionLocalizationKey;
        _great.Active = _description.Active = description != null;
        _anywhere.Active = description == null;
        if (description != null)
            _description.Text = Text.Of(description);
        else
            GetBelow<Dim>()!.Clicked += Close;
    }

    public override Task ShowAsync()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.ShineButtonGift);
        if (_anywhere.Active)
            Tween.Call(SecondsOfName, Close).Unscaled().LinkTo(this);
        if (_data.CurrentFeatureName == FeatureUnlockNames.TimeBasedBonus)
            return _showScenarioTbb.ExecuteCommands();
        _featureImageHolder.PopIn(0.6f);
        return base.ShowAsync();
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new FeatureUnlockPopupView();
        var showcase = new PrizeShowcase { Content = [view._featureImageHolder, view._showScenarioTbb] };
        var page = MessageLayout.Build(view, "FeatureUnlock", Text.Of("level_complete_unlock"), null, showcase, view._headerText, view._description, view._great);
        page.Add(view._anywhere);
        page.Add(new SeenFirst());
        return page;
    }
}
