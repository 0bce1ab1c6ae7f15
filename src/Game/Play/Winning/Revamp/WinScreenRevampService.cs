using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>Opens the pop-up that follows a won level.</summary>
public interface IWinScreenRevampService
{
    /// <summary>Returns at once; what fails is logged.</summary>
    /// <param name="overrideScreen">Without it, <see cref="WinScreenRevamp.Asset"/> opens.</param>
    void Show(WinScreenArguments arguments, IAsset? overrideScreen = null);
}

/// <summary>The player leaves the win screen for the lobby.</summary>
public sealed class WinScreenReturnToLobbyClickedSignal : Signal;

/// <summary>All that the win screen shows of one win.</summary>
/// <param name="CongratsKey">The key of the praise; <paramref name="CongratsMessage"/> stands in where the language has none.</param>
public sealed record WinScreenPopupData(
    string CongratsMessage,
    string CongratsKey,
    int EarnedCoin,
    int InLevelEarnedCoin,
    int InLevelEarnedPacks,
    int EarnedGoldenTile,
    int Multiplier,
    bool ShowContinueButton,
    bool HasJoinedQiroMasters,
    bool IsBonusLevel,
    WinScreenLevelChestData LevelChestData,
    WinScreenFeatureProgressData? WinScreenFeatureProgressData,
    WinScreenArguments WinScreenArguments,
    int StarsCount,
    float TimeLeft,
    bool ShowTimeLeft);

/// <param name="environment">The level manager needs this service, and the environment needs the level manager.</param>
public sealed class WinScreenRevampService(
    IPopupService popups,
    ILevelChestService levelChests,
    LevelChestClaim levelChestClaim,
    IGameProgressUtilService progressUtil,
    IWinScreenFeatureProgressService featureProgress,
    IPlayerProgress progress,
    Lazy<EnvironmentManager> environment,
    ILogger logger) : IWinScreenRevampService
{
    private const string Tag = "WinScreenV2";

    public void Show(WinScreenArguments arguments, IAsset? overrideScreen = null) =>
        ShowAsync(arguments, overrideScreen ?? new ResourceAsset(WinScreenRevamp.Asset)).Forget(Tag);

    private async Task ShowAsync(WinScreenArguments win, IAsset asset)
    {
        IPopupView? view = null;
        try
        {
            view = await popups.ShowAsync(asset, Gather(win));
        }
        catch (Exception e)
        {
            logger.Error($"Unable to show WinScreenRevamp, ERROR {e}", Tag);
        }

        // Without the screen there is no button that leads away from the empty board.
        if (view == null)
            await environment.Value.ReturnToLobbyFromNormal(win, LevelState.LevelWon);
    }

    private WinScreenPopupData Gather(WinScreenArguments win)
    {
        var (index, message) = WinScreenCongratsBase.PickMessage();
        return new(
            message.ToUpperInvariant(),
            $"win_screen_congrats_message_{index}",
            EarnedCoin: win.CoinReward.Amount,
            InLevelEarnedCoin: win.InLevelCoins,
            InLevelEarnedPacks: win.InLevelPacks,
            EarnedGoldenTile: win.CollectedGoldenTileCount,
            win.Multiplier,
            ShowContinueButton: win.WinScreenAction == WinScreenAction.GoToNextLevel && progressUtil.ShouldShowContinueButton(),
            HasJoinedQiroMasters: PlayerData.QiroMasterJoined(),
            IsBonusLevel: false,
            HandleLevelChest(),
            featureProgress.GetWinScreenFeatureProgressData(),
            win,
            StarsCount: 1,
            TimeLeft: 0,
            ShowTimeLeft: progress.GetProgress() > 1);
    }

    /// <summary>A full chest is the player's before the screen opens.</summary>
    private WinScreenLevelChestData HandleLevelChest()
    {
        var ratio = levelChests.GetCurrentProgressRatio();
        return ratio.Count < ratio.Period ? new(ratio) : new(ratio, levelChestClaim.Claim());
    }
}

[RootInstaller]
public sealed class WinScreenRevampInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<WinScreenFeatureProgressService>().AsInterfaces();
        bind.Single<WinScreenRevampService>().AsInterfaces();
        bind.Single<GameProgressUtilService>().AsInterfaces();
        bind.Single<LevelChestClaim>();
        bind.Single<WinScreenExit>();
    }
}
