namespace Oravine.Game.Base.Common;

/// <summary>Lets the device vibrate, unless the player has switched that off.</summary>
public interface IVibrationManager
{
    void VibrateSelection();

    void VibrateLight();

    void VibrateSoft();

    void VibrateIntermediate();

    void VibrateHard();

    void VibrateRigid();

    void VibrateSuccess();

    void VibrateFailure();
}
