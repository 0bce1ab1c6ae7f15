using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Kits;

/// <summary>The stored options with which a tester forces the boards of the next level.</summary>
public interface ITestOptionsService
{
    bool IsTest();

    int[] GetTestBoardIds();

    int GetTestDifficulty();

    int GetTestBoardId();

    int GetTestDuration();

    /// <summary>The level has all of <see cref="GetTestBoardIds"/>, not the one of <see cref="GetTestBoardId"/>.</summary>
    bool IsSplitLevel();
}

public sealed class TestOptionsService : ITestOptionsService
{
    public bool IsTest() => TestOptionsData.IsTest;

    public int[] GetTestBoardIds() => TestOptionsData.TestBoardIds;

    public int GetTestDifficulty() => TestOptionsData.TestDifficulty;

    public int GetTestBoardId() => TestOptionsData.TestBoardId;

    public int GetTestDuration() => TestOptionsData.TestDuration;

    public bool IsSplitLevel() => TestOptionsData.IsSplitLevel;
}
