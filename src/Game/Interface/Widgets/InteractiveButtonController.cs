using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Lets every button of the game be heard and felt, and tells the tutorial of each press.</summary>
public sealed class InteractiveButtonController(
    ISoundManager sounds, ITutorialManager tutorial, IVibrationManager vibration) : IService
{
    public Task InitializeAsync()
    {
        Button.Pressed += Answer;
        Button.Released += TellTutorial;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Button.Pressed -= Answer;
        Button.Released -= TellTutorial;
        return Task.CompletedTask;
    }

    private void Answer(Button button)
    {
        if (button.IsHeard)
            sounds.PlaySoundFx(SoundFxType.ButtonDown);
        if (button.IsFelt)
            vibration.VibrateSelection();
    }

    private void TellTutorial(Button button) => tutorial.ActivateNextStep();
}

[RootInstaller]
public sealed class InteractiveButtonInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<InteractiveButtonController>().AsInterfaces();
}
