namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Chooses what fits on the shelves that are seen first: four rows of one large, two medium or three small products.</summary>
public static class StoreLayoutCalculator
{
    private const int Rows = 4;
    private const int MediumInRow = 2;
    private const int SmallInRow = 3;

    public static (int Large, int Medium, int Small) CalculatePackageNumbers(int largeCount, int mediumCount, int smallCount)
    {
        int large = 0, medium = 0, small = 0, free = Rows;

        // A little of everything, then whatever there is more of.
        Fill(ref large, largeCount, 1, most: 1);
        Fill(ref medium, mediumCount, MediumInRow, most: 2);
        Fill(ref small, smallCount, SmallInRow, most: 1);
        Fill(ref medium, mediumCount, MediumInRow, most: 3);
        Fill(ref small, smallCount, SmallInRow, most: 3);
        Fill(ref large, largeCount, 1, most: 3);
        return (large, medium, small);

        void Fill(ref int shown, int count, int inRow, int most)
        {
            for (var rows = 0; rows < most && free > 0 && count - shown >= inRow; rows++, free--)
                shown += inRow;
        }
    }
}
