namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Falls on premium once in seven throws.</summary>
public static class PremiumDice
{
    private const int Faces = 7;

    public static bool IsPremium() => Dice.Apart.Next(Faces) == Faces - 1;
}
