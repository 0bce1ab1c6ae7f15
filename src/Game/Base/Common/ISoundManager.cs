using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Base.Common;

public interface ISoundManager
{
    /// <param name="delay">Seconds.</param>
    void PlaySoundFx(SoundFxType soundFxType, float delay = 0);

    void StopSoundFx(SoundFxType soundFxType);

    void PlaySoundFxWithPitch(SoundFxType soundFxType, float pitchValue);
}
