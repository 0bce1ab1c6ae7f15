using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

/// <summary>The small areas that only say how something is to be done.</summary>
public sealed class SwitchTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0, true, 0, 0, 6, 1)]
    [InlineData(1, true, 5, 1, 0, 0)]
    [InlineData(2, false, 0, 0, 0, 0)]
    [InlineData(5, true, 5, 1, 0, 0)]
    public void Each_mode_of_vibration_has_its_effects(int mode, bool isOn, int down, int fail, int merge, int merges)
    {
        VibrationData.VibrationMode = mode;
        VibrationData.UpdateVariablesForMode();
        Assert.Equal(isOn, VibrationData.IsVibrationEnabled());
        Assert.Equal(
            (down, 0, fail, merge, merges),
            (VibrationData.OnTileClickDownVibration, VibrationData.OnTileClickUpVibration, VibrationData.OnTileClickFailVibration,
                VibrationData.OnTileMergeVibration, VibrationData.OnTileMergeVibrationCount));
    }

    [Fact]
    public void Points_for_winning_are_drawn_and_then_claimed()
    {
        VirtueData.ClaimGeneratedVirtuePoints();
        Assert.Equal(0, VirtueData.VirtuePoint);
        var drawn = Enumerable.Range(0, 200).Select(_ => VirtueData.GenerateVirtueToClaim()).ToList();
        Assert.Equal([10, 11, 12, 13, 14], drawn.Distinct().Order());
        VirtueData.ClaimGeneratedVirtuePoints();
        Assert.Equal(drawn[^1], VirtueData.VirtuePoint);
        VirtueData.MaxVirtueToClaim = 3;
        Assert.Equal(10, VirtueData.GenerateVirtueToClaim());
    }

    [Theory]
    [InlineData(GameState.NORMALSEQUENCE, true)]
    [InlineData(GameState.DAILYQUEST, false)]
    [InlineData(GameState.LOBBY, true)]
    public void Banners_can_be_kept_out_of_one_kind_of_level(GameState gameState, bool isOpen)
    {
        BannerConfigData.InitializeConfig("""{"isOpenInDaily":false}""");
        Assert.Equal(isOpen, new BannerService().GetIsBannerOpenByGameState(gameState));
    }
}
