using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Does something to the advert's banner, which only a level has.</summary>
public abstract class AdBannerAction(int priority, Action<IAdsManager> act) : GameAction(priority)
{
    private IAdsManager _adsManager = null!;
    private IGameStateManager _gameStateManager = null!;

    [Inject]
    public void Inject(IAdsManager adsManager, IGameStateManager gameStateManager) => (_adsManager, _gameStateManager) = (adsManager, gameStateManager);

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (_gameStateManager.GameState is GameState.NORMALSEQUENCE or GameState.DAILYQUEST)
            act(_adsManager);
        Complete();
    }
}

public sealed class HideBannerAction(int priority) : AdBannerAction(priority, ads => ads.HideBanner());

public sealed class ShowBannerAction(int priority) : AdBannerAction(priority, ads => ads.ShowBanner());
