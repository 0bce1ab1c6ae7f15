using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The level chest that the win screens ask. Whatever is configured, it is the puzzle's.</summary>
public sealed class LevelChestService(ISaveLoadData<ImprovedLevelChestConfigDataModel> configData) : ILevelChestService
{
    private readonly VedevIvuveLevelChestService _chest = new();

    public bool IsImprovedLevelChestEnable() => configData.Load().improvedLevelChestEnabled;

    public (int Count, int Period) GetCurrentProgressRatio() => _chest.GetCurrentProgressRatio();

    public IReadOnlyList<GiftData> GetGiftData() => _chest.GetGiftData();

    public void ClaimedLevelChest() => _chest.ClaimedLevelChest();
}

/// <summary>The puzzle has no level chests: its chest needs no levels and holds nothing.</summary>
public sealed class VedevIvuveLevelChestService : ILevelChestService
{
    public (int Count, int Period) GetCurrentProgressRatio() => (0, 0);

    public IReadOnlyList<GiftData> GetGiftData() => [];

    public void ClaimedLevelChest()
    {
    }
}

[RootInstaller]
public sealed class LevelChestInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelChestService>().AsInterfacesAndSelf().UnlessBound();
}
