using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Harness;

/// <summary>A level chest that stands where the test puts it; the puzzle itself has none.</summary>
public sealed class TestLevelChests : ILevelChestService
{
    public (int Count, int Period) Progress { get; set; }

    public IReadOnlyList<GiftData> Gifts { get; set; } = [new(50, 0, GiftType.Coin), new(25, 0, GiftType.Coin), new(1, 0, GiftType.Booster)];

    public int ClaimedChests { get; private set; }

    public (int Count, int Period) GetCurrentProgressRatio() => Progress;

    public IReadOnlyList<GiftData> GetGiftData() => Progress.Period > 0 ? Gifts : [];

    public void ClaimedLevelChest() => ClaimedChests++;
}
