using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>Shows a tutorial when its turn comes, and is done when that showing has ended in whatever way.</summary>
public sealed class TutorialTriggerAction(
    int priority, string? tutorialId, string? canvasRef, ITutorialFlowService tutorialService, ITutorialAssetHandler assetHandler) : GameAction(priority)
{
    private TutorialWrapper? _wrapper;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        _wrapper = new(tutorialService, canvasRef, tutorialId, assetHandler);
        _wrapper.Ended += OnTutorialCompleted;
        _wrapper.ShowTutorialView().Forget("Tutorial");
    }

    protected override void OnInterrupted() => _wrapper?.AbortTutorial();

    private void OnTutorialCompleted(TutorialEnd end) => Complete();
}
