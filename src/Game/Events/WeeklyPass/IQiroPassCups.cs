namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The cups that levels bring while a season pass runs. Nobody answers while there is none.</summary>
public interface IQiroPassCups
{
    /// <summary>Gives the player the cups for a won level, so many times over.</summary>
    QiroPassCupReward ClaimForLevel(int multiplier);
}
