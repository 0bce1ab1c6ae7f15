using MessagePack;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Common;

public sealed class BoardStatsTests
{
    [Fact]
    public void Members_keep_their_stored_places()
    {
        var bytes = MessagePackSerializer.Serialize(new NewEngineBoardStats(), cancellationToken: TestContext.Current.CancellationToken);
        Assert.Equal(114, bytes.Length);
        Assert.Equal("DC006F000000C000C0", Convert.ToHexString(bytes.AsSpan(0, 9)));

        byte[] shorter = [0x93, 7, 8, 9];
        var stats = MessagePackSerializer.Deserialize<BoardStats>(shorter, cancellationToken: TestContext.Current.CancellationToken);
        Assert.Equal((7, 9, 0), (stats.BoardId, stats.InitialLuckyBranchCount, stats.HolderReach6Count));

        Assert.Equal("94CA3F800000CA00000000CA40000000CA3F000000",
            Convert.ToHexString(MessagePackSerializer.Serialize(new Corners(1, 0, 2, 0.5f), cancellationToken: TestContext.Current.CancellationToken)));
    }
}
