namespace Oravine.Game.Play.GameLoop.Randomizers;

/// <summary>Draws a seed, and gives it to the game's dice.</summary>
public interface IRandomNumberHandler
{
    /// <summary>In steps of a ten-thousandth, below 1. It does not depend on the seed that was set.</summary>
    float GetRandomFloatBetween0And1();

    void SetSeed(int seed);
}

public sealed class RandomNumberHandler : IRandomNumberHandler
{
    private const int Steps = 10_000;

    public float GetRandomFloatBetween0And1() => (float)Random.Shared.Next(Steps) / Steps;

    public void SetSeed(int seed) => Dice.Seed(seed);
}
