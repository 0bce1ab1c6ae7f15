using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>Announces what the player has just unlocked.</summary>
public sealed class FeatureUnlockPopupView : PopupViewBase, IPopupDataInitializable<WinScreenFeatureProgressData>
{
    public const string Asset = "Popups/FeatureUnlock";

    private readonly Label _headerText = new(name: "Header") { Size = new(820, 110), Style = Lettering.On(Tone.Blue, 88) };
    private readonly Label _description = MessageLayout.Message();
    private readonly Slot _featureImageHolder = new("Picture") { Size = new(400), Offset = new(0, 10) };
    private readonly Scenario _showScenarioTbb;
    private WinScreenFeatureProgressData _data = null!;

    // The clock of the time-based bonus rings as it comes.
    private FeatureUnlockPopupView() => _showScenarioTbb = new() { _ => PopIn().Forget(), _ => _featureImageHolder.PunchScale(new(0.25f), 0.8f, swings: 12).Unscaled() };

    public void Initialize(WinScreenFeatureProgressData data)
    {
        _data = data;
        var unlock = data.CurrentFeatureTypeToViewData!;
        unlock.Instantiate(_featureImageHolder);
        if (unlock.GetTitle() is var title && title != default)
            GetBelow<Headline>()!.Text = title;
        _headerText.Text = unlock.GetHeader();
        if (unlock.DescriptionLocalizationKey is { } description)
            _description.Text = Text.Of(description);
        else
            _description.Active = false;
    }

    public override Task ShowAsync()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.ShineButtonGift);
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
        var close = new BigButton(Text.Of("level_complete_unlock_button"), view.Close) { Name = "Great" };
        var page = MessageLayout.Build(view, "FeatureUnlock", Text.Of("level_complete_unlock"), null, showcase, view._headerText, view._description, close);
        page.Add(new SeenFirst());
        return page;
    }
}
