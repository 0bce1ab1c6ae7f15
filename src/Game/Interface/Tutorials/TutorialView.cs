using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>What is seen of a tutorial in steps. Without scenarios of its own it fades in and out.</summary>
public sealed class TutorialView : PopupViewBase
{
    public Canvas? BackgroundCanvas { get; init; }

    public Canvas? TutorialCanvas { get; init; }

    /// <summary>Where click interceptors are put.</summary>
    public Element? InterceptorParent { get; init; }

    public SceneObject? StepsParent { get; init; }

    protected override Task PopIn()
    {
        var view = (Element)Owner;
        view.Alpha = 0;
        return view.FadeTo(1, 0.2f).Unscaled().Finished();
    }

    protected override Task PopOut()
    {
        // The player's next tap is for the game again.
        foreach (var canvas in Owner.GetAllBelow<Canvas>())
            canvas.CatchesTaps = false;
        Tweens.Kill(Owner);
        return ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();
    }
}
