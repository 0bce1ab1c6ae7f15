/*
 * Plays a sound for each shooter that sets off, counting down to a special one and then rolling
 * the next count.
 */
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>What is heard when shooters set off: after every few of them something special.</summary>
internal sealed class PlacementSounds(VedevIvuveConfiguration configuration)
{
    private int _untilSpecial = Roll(configuration);

    public void Play()
    {
        // After a roll of 3, two general sounds are heard and the third is special.
        if (--_untilSpecial > 0)
        {
            configuration.GeneralShooterMovedToTreadmillSounds.Play();
            return;
        }

        configuration.SpecialShooterMovedToTreadmillSounds.Play();
        _untilSpecial = Roll(configuration);
    }

    private static int Roll(VedevIvuveConfiguration configuration)
        => Dice.Int(configuration.MinSpecialSoundInterval, configuration.MaxSpecialSoundInterval + 1);
}
