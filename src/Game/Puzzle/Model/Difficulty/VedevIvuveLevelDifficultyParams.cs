using Oravine.Game.Base.Network;

namespace Oravine.Game.Puzzle.Model.Difficulty;

/// <summary>How many percent of each kind of blocker are taken out of a level before it starts; -1 for not set.</summary>
public sealed record VedevIvuveLevelDifficultyParams(
    int ConnectedDecreasePercentage = -1,
    int HiddenDecreasePercentage = -1,
    int IceCubeDecreasePercentage = -1,
    int WeightDecreasePercentage = -1,
    int YinYangDecreasePercentage = -1,
    int LockedJellyDecreasePercentage = -1,
    int CrateDecreasePercentage = -1)
{
    /// <summary>Reads what a level's own parameters say; they say nothing about crates.</summary>
    public static VedevIvuveLevelDifficultyParams FromAdditionalParameters(AdditionalParameters? parameters) => parameters == null
        ? new()
        : new(
            parameters.GetInt("connectedDecreasePercentage", -1),
            parameters.GetInt("hiddenDecreasePercentage", -1),
            parameters.GetInt("iceCubeDecreasePercentage", -1),
            parameters.GetInt("weightDecreasePercentage", -1),
            parameters.GetInt("yinYangDecreasePercentage", -1),
            parameters.GetInt("lockedJellyDecreasePercentage", -1));

    /// <summary>Spares the glued shooters and takes out as many more locked jellies instead.</summary>
    public VedevIvuveLevelDifficultyParams WithConnectedConvertedToLockedJelly() => this with
    {
        ConnectedDecreasePercentage = -1,
        LockedJellyDecreasePercentage =
            Math.Min(100, Math.Max(0, LockedJellyDecreasePercentage) + Math.Max(0, ConnectedDecreasePercentage)),
    };

    public bool HasAnyReduction()
        => ConnectedDecreasePercentage > 0
            || HiddenDecreasePercentage > 0
            || IceCubeDecreasePercentage > 0
            || WeightDecreasePercentage > 0
            || YinYangDecreasePercentage > 0
            || LockedJellyDecreasePercentage > 0
            || CrateDecreasePercentage > 0;
}
