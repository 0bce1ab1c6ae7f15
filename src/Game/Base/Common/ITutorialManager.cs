namespace Oravine.Game.Base.Common;

public interface ITutorialManager
{
    void ActivateRoomTutorial();

    void ActivateBoosterTutorial();

    void ActivateNextStep();
}
