using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Tutorials.Highlighter;

/// <summary>Starts the tutorials of the highlighter, an overlay with a hole and a hand at fixed places.</summary>
public sealed class TutorialManager : MonoSingleton<TutorialManager>
{
    private const int RoomTutorialId = 1;
    private const int BoosterTutorialId = 2;

    private TutorialModule _tutorialModule = null!;

    public void ActivateRoomTutorial()
    {
        try
        {
            _tutorialModule.InitializeWithId(RoomTutorialId);
        }
        catch (InvalidDataException e)
        {
            CoreLogger.LogError($"Exception activate room tutorial : {e.Message}", "Tutorial");
        }
    }

    public void ActivateBoosterTutorial() => _tutorialModule.InitializeWithId(BoosterTutorialId);

    public void ActivateNextStep() => _tutorialModule.CaptureTutorialNextStepActivator();

    protected override void Init() => _tutorialModule ??= QiroApplication.RootContainer.Spawn(TutorialModule.Template, Owner).Get<TutorialModule>()!;
}

/// <summary>The way of buttons and levels to the highlighter, which is built when its first tutorial starts.</summary>
public sealed class TutorialManagerWrapper : ITutorialManager
{
    private TutorialManager? _manager;

    public void ActivateRoomTutorial() => (_manager = TutorialManager.Instance).ActivateRoomTutorial();

    public void ActivateBoosterTutorial() => (_manager = TutorialManager.Instance).ActivateBoosterTutorial();

    public void ActivateNextStep()
    {
        if (_manager.Exists())
            _manager.ActivateNextStep();
    }
}

[RootInstaller]
public sealed class HighlighterInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TutorialManagerWrapper>().AsInterfaces();
}
