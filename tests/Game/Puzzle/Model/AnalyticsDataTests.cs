/*
 * Checks the figures gathered about a board for analytics, and the percentages that ease a level's
 * difficulty. The first test builds a small board by hand and compares each figure with what was
 * put on it. The others cover how loosely typed parameter values are read and how one reduction is
 * turned into another.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class AnalyticsDataTests
{
    [Fact]
    public void The_board_is_told_in_numbers()
    {
        // Four shooters without a group count as four chains of one.
        var board = new ShooterBoard();
        for (var i = 0; i < 4; i++)
            board.Shooter(0, 5);
        // These three share a group and so form a single chain of three, although they count
        // singly among the bullets. Group 0 is a real group here, not a sign for none.
        for (var i = 0; i < 3; i++)
            board.Shooter(1, 10, new GroupComponent { GroupId = 0 }, new HiddenShooterComponent());
        // An entity with a colour but no shooter is the board's one cell.
        board.World.AddComponentToEntity(board.World.CreateEntity().Id, new ColorComponent { ColorIndex = 2 });

        var data = new VedevIvuveCachedAnalyticsData(board.State, new VedevIvuveLevelLayout { AvailableColors = ["a", "b", "c", "d"] }, null, null);

        Assert.Equal("""[{"shooter_chain_size":1,"cases":4},{"shooter_chain_size":3,"cases":1}]""", data.ShooterChainDistribution);
        Assert.Equal("""[{"shooter_bullets":5,"cases":4},{"shooter_bullets":10,"cases":3}]""", data.ShooterBulletDistribution);
        // The 4 colours are those the layout offers, though the board uses only 0, 1 and 2. The 7
        // shooters are 4 plain and 3 hidden ones.
        Assert.Equal((1, 4, 7, 3), (data.InitialCellCount, data.UniqueColorCount, data.InitialShooterCount, data.HiddenShooterCount));
        // Only the cell's colour 2 is counted as remaining; the shooters' colours 0 and 1 are not.
        Assert.Equal(1, VedevIvuveCachedAnalyticsData.GetRemainingUniqueColors(board.State));
        Assert.Empty(data.FireworkPlacements);
    }

    /// <summary>
    /// Text is accepted with spaces around it, but a percent sign, a fraction or null gives -1, the
    /// mark for not set.
    /// </summary>
    [Theory]
    [InlineData(30L, 30)]
    [InlineData(" 25 ", 25)]
    [InlineData("25%", -1)]
    [InlineData(2.5, -1)]
    [InlineData(null, -1)]
    public void Percentages_are_whole_numbers_or_not_set(object? value, int percentage)
    {
        var parameters = new AdditionalParameters { Values = { ["hiddenDecreasePercentage"] = value } };

        var read = VedevIvuveLevelDifficultyParams.FromAdditionalParameters(parameters);

        Assert.Equal(new() { HiddenDecreasePercentage = percentage }, read);
        Assert.Equal(percentage > 0, read.HasAnyReduction());
    }

    /// <summary>
    /// The two percentages are added and kept within 0 to 100: 40 + 70 = 110 becomes 100, while two
    /// unset values of -1 give 0 rather than -2.
    /// </summary>
    [Theory]
    [InlineData(40, 70, 100)]
    [InlineData(-1, -1, 0)]
    public void Glued_shooters_can_be_spared_for_jellies(int connected, int jelly, int expected)
        => Assert.Equal(
            new() { LockedJellyDecreasePercentage = expected },
            new VedevIvuveLevelDifficultyParams { ConnectedDecreasePercentage = connected, LockedJellyDecreasePercentage = jelly }
                .WithConnectedConvertedToLockedJelly());
}
