using System.ComponentModel.DataAnnotations;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>What designers tune about the puzzle: <c>content/settings/puzzle.json</c>.</summary>
public sealed class VedevIvuveConfiguration
{
    /// <summary>The holder's slots at level start.</summary>
    [Range(1, 20)]
    public required int MaxHolderCapacity { get; init; }

    /// <summary>The shooters that the treadmill carries at once.</summary>
    [Range(1, 20)]
    public required int TreadmillTrayCountBase { get; init; }

    /// <summary>Seconds for a lap, and for one when all shooters left fit on the treadmill.</summary>
    [Range(0.5, 60)]
    public required float TreadmillLoopDuration { get; init; }

    [Range(0.5, 60)]
    public required float TreadmillFastAnimationLoopDuration { get; init; }

    /// <summary>Seconds from the end of an overlay until what lay under it counts as uncovered.</summary>
    public required float OverlayRevealDelay { get; init; }

    /// <summary>World units that a bullet flies in a second while a lap takes its ordinary time.</summary>
    public required float BulletFlySpeed { get; init; }

    /// <summary>How far the camera moves while a booster lets the player pick a shooter.</summary>
    public required float ShooterPickerCameraOffset { get; init; }

    /// <summary>The fewest and the most shooters that are placed until one of them has the special sound.</summary>
    public required int MinSpecialSoundInterval { get; init; }

    public required int MaxSpecialSoundInterval { get; init; }

    public required IReadOnlyList<VedevIvuveQueueElement> QueueElements { get; init; }

    public required VedevIvuveColorConfiguration ColorConfiguration { get; init; }

    /// <summary>The surroundings of hard levels; of two for one difficulty the first counts.</summary>
    public required IReadOnlyList<GumbrookLevelTheme> LevelThemes { get; init; }

    /// <summary>The two tones for each colour id.</summary>
    public required IReadOnlyDictionary<string, ToneMapColorDefinition> ToneMapColors { get; init; }

    public required VedevIvuveShooterAnimationsConfiguration ShootersAnimationsConfiguration { get; init; }
    public required VedevIvuveChainBlockerAnimationsConfiguration ChainBlockerAnimationsConfiguration { get; init; }
    public required VedevIvuveRemovableWallAnimationsConfiguration RemovableWallAnimationsConfiguration { get; init; }
    public required VedevIvuveBlockedHolderSlotAnimationsConfiguration BlockedHolderSlotAnimationsConfiguration { get; init; }
    public required VedevIvuveFireworkAnimationsConfiguration FireworkAnimationsConfiguration { get; init; }
    public required VedevIvuveCupcakeTrayBlockerConfiguration CupcakeTrayBlockerConfiguration { get; init; }
    public required VedevIvuveAccordionBlockerConfiguration AccordionBlockerConfiguration { get; init; }
    public required VedevIvuveColorChangingBlockerConfiguration ColorChangingBlockerConfiguration { get; init; }

    public required RandomSoundSet BulletFiredSounds { get; init; }
    public required RandomSoundSet GeneralShooterMovedToTreadmillSounds { get; init; }
    public required RandomSoundSet SpecialShooterMovedToTreadmillSounds { get; init; }
    public required RandomSoundSet MergerBoosterSound { get; init; }
    public required RandomSoundSet ExtraSlotBoosterSound { get; init; }
    public required RandomSoundSet FireworkLaunchSound { get; init; }
    public required RandomSoundSet FireworkExplosionSound { get; init; }

    public static VedevIvuveConfiguration Load() => SettingsFile.Load<VedevIvuveConfiguration>("puzzle");

    /// <summary>Learns on a worker thread how the settings are read, which the window can spend its opening on.</summary>
    public static void Prepare() => Task.Run(Load).Forget(ErrorTags.Storage);

    public bool IsColorExist(string colorId) => ColorConfiguration.HasPixelColor(colorId);

    public ToneMapColorDefinition GetToneMapColors(string colorId) => ToneMapColors.GetValueOrDefault(colorId, ToneMapColorDefinition.Default);
}
