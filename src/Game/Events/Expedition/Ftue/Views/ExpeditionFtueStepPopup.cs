using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Hands;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.Expedition.Ftue.Views;

/// <summary>
/// One lesson: a few words, and a light on what they are about. Its look names the words, the target and the steps that
/// it ends. Where the target has to be tapped itself, nothing else leads on.
/// </summary>
public sealed class ExpeditionFtueStepPopup : PopupViewBase, ILookReader, ILateUpdate
{
    private const float Gap = 18;

    private readonly Spotlight _light = new() { Darkness = Palette.Dim.A };
    private readonly TutorialBubble _bubble = new(default);
    private readonly TutorialHand _hand = new();
    private readonly Picture _explorer = new("explorer/waving", "Explorer") { Size = new(520), KeepShape = true, Shadow = 14, Active = false };
    private TutorialInjector _targets = null!;
    private ExpeditionFtueStepCompletedComponent? _step;
    private TutorialObject? _target;
    private string? _targetId;
    private bool _needsTapOnTarget;

    [Inject]
    public void Inject(TutorialInjector targets) => _targets = targets;

    public void Read(JObject values)
    {
        FtueStep[] steps = [.. (values["steps"] as JArray ?? []).Select(step => FtueStepExtensions.FromString($"{step}"))];
        if (steps is [var first, .. var others])
            Owner.Add(_step = new(first, others));
        (_targetId, _needsTapOnTarget) = ((string?)values["target"], (bool?)values["tapTarget"] == true);
        _bubble.Words.SetLocalization($"{values["text"]}", "");
        (_bubble.AsksForTap, _light.IsOpen, _explorer.Active) = (!_needsTapOnTarget, _needsTapOnTarget, _targetId == null);
        _bubble.StandBy(null, leavesRoomForHand: false);
    }

    public void LateUpdate()
    {
        if (_target is { IsInSight: true })
        {
            Point(_target.Place.Grow(Gap));
            return;
        }

        // All is dark, and takes the taps.
        _light.Place = null;
        if (_target != null && _needsTapOnTarget)
            Close();
        else if (_targetId != null)
            Follow(_targets.GetTutorialObjectById(_targetId));
    }

    protected override void OnCreate()
    {
        _light.Clicked += () =>
        {
            if (!_needsTapOnTarget)
                Finish();
        };

        // The one in the lobby leads into the expedition, the others go with it.
        if (!_needsTapOnTarget)
            Subscriptions.Of(this).On<ExpeditionBeginCloseSignal>(Close);
    }

    protected override void OnDestroy() => Follow(null);

    protected override Task PopIn()
    {
        var all = (Element)Owner;
        all.Alpha = 0;
        return all.FadeTo(1, 0.25f).Unscaled().Finished();
    }

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.12f).Unscaled().Finished();

    private void Finish()
    {
        // A second tap may come while it fades, and the next lesson has begun.
        if (IsOnItsWayOut)
            return;
        _step?.InvokeStepCompleted();
        Close();
    }

    private void Follow(TutorialObject? target)
    {
        if (_needsTapOnTarget)
        {
            _target?.TutorialButton?.Clicked -= Finish;
            target?.TutorialButton?.Clicked += Finish;
        }

        _target = target;
    }

    private void Point(Rect place)
    {
        _light.Place = place;
        _bubble.StandBy(place, _needsTapOnTarget);
        (_hand.Active, _hand.WorldPosition) = (_needsTapOnTarget, new(place.Center, 0));
    }

    [Template(ExpeditionPopupLayout.Folder + "Lesson")]
    private static SceneObject Build()
    {
        var view = new ExpeditionFtueStepPopup();
        view._explorer.At(Side.Center, 0, -540);
        return new Slot("Expedition lesson") { Inset = default, Content = [view._light, view._explorer, view._bubble, view._hand, view] };
    }
}
