using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Screens;

/// <summary>Can be put out of sight for a while and brought back, without being closed.</summary>
public interface IPopupVisibility
{
    Task DoInvisibleAsync();

    Task DoVisibleAsync();
}

public sealed class LegacyPopUpActivatedSignal : Signal<PopUp>;

public sealed class LegacyPopUpDeactivatedSignal : Signal<PopUp>;

/// <summary>A window over the present screen: its panel springs up in front of a darkened background.</summary>
public abstract class PopUp : Screen, IPopupVisibility
{
    // In front of everything until the panel stands still.
    private readonly Slot _shield = new("Shield") { Inset = default, Tappable = true, Active = false };

    /// <summary>What darkens the screen behind; the first <see cref="Dim"/> of the template unless it is set.</summary>
    public Element? BackGroundImage { get; set; }

    /// <summary>What springs up; the first <see cref="Panel"/> of the template unless it is set.</summary>
    public Element? PopUpContainer { get; set; }

    /// <summary>Brings the pop-up back after <see cref="HideScenario"/>.</summary>
    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? HideScenario { get; init; }

    protected static UiAnimationCurveData AnimData => UiAnimationCurveData.Default;

    public override void OnLoad()
    {
        base.OnLoad();
        BackGroundImage ??= GetBelow<Dim>(inactive: true);
        PopUpContainer ??= GetBelow<Panel>(inactive: true);
        Owner.Add(_shield);
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        var entrance = BeginSequence();
        Appear(screenArguments);
        (CanvasGroup.CatchesTaps, CanvasGroup.Alpha) = (true, AnimData.PopupStartAlpha);
        ShieldUntil(AnimData.PopUpPanelEnterDuration);
        if (PopUpContainer is { } panel)
        {
            panel.Scale = new(AnimData.PopUpPanelEnterScale);
            entrance.Insert(0, panel.ScaleTo(1, AnimData.PopUpPanelEnterDuration).Ease(AnimData.PopUpEntranceEase));
        }

        Darken(0, AnimData.BackGroundAlpha);
        SignalBus.Get<LegacyPopUpActivatedSignal>().Invoke(this);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        SignalBus.Get<LegacyPopUpDeactivatedSignal>().Invoke(this);
    }

    /// <summary>What the closing button calls.</summary>
    public virtual void OnCloseButtonDown() => UIContainer.Instance?.ScreenManager.CloseScreen(GetName());

    public Task DoVisibleAsync() => ShowScenario.Exists() ? ShowScenario.ExecuteCommands() : SetSeen(SetCanvasAlphaOne);

    public Task DoInvisibleAsync() => HideScenario.Exists() ? HideScenario.ExecuteCommands() : SetSeen(SetCanvasAlphaZero);

    // A pop-up that has closed meanwhile stays as it is.
    private Task SetSeen(Action set)
    {
        if (IsShown)
            set();
        return Task.CompletedTask;
    }

    /// <summary>A pop-up goes at once, whatever delay was asked for.</summary>
    protected override Sequence DeactivateSequence(CloseScreenArguments closeScreenArguments)
    {
        ResetScreen();
        var exit = Sequence!.Insert(AnimData.AlphaDecayStartPosition, CanvasGroup.FadeTo(0, AnimData.AlphaDecayDuration));
        if (PopUpContainer is { } panel)
        {
            exit.Insert(0, Tween.To(0f, 1f, AnimData.PopUpExitCurveTime, t => panel.Scale = new Vector3(AnimData.PopUpExitCurve.Evaluate(t)))
                .Ease(Ease.Linear));
        }

        if (BackGroundImage is { } background)
            exit.Insert(0, background.FadeTo(0, AnimData.BackGroundDecayTime).Ease(Ease.Linear));
        return exit.Callback(() => Canvas.Enabled = false);
    }

    /// <summary>Taps are caught but reach no button until the moment of the entrance.</summary>
    protected void ShieldUntil(float seconds)
    {
        _shield.Active = true;
        _shield.SiblingIndex = int.MaxValue;
        Sequence!.InsertCallback(seconds, () => _shield.Active = false);
    }

    protected void Darken(float from, float to)
    {
        if (BackGroundImage is not { } background)
            return;
        background.Alpha = from;
        Sequence!.Insert(AnimData.BackGroundFadeInStartPosition, background.FadeTo(to, AnimData.BackGroundFadeInDuration));
    }
}
