namespace Oravine.Game.Play.Levels;

/// <summary>Knows what kind of level the player has come to.</summary>
public interface ILevelProgressService
{
    bool IsNextLevelBonus();
}
