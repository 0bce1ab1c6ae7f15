using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using static Oravine.Game.Play.AreYouSure.AreYouSureReason;

namespace Oravine.Tools.Gallery;

/// <summary>The pop-up that asks before an attempt is lost, with each of its contents.</summary>
internal static class AreYouSureScenes
{
    private const int NormalLevel = 14;
    private const int HardLevel = 30;
    private const int SuperHardLevel = 55;

    private enum Stake { Life, Nothing, Achievements, Ticket }

    [PlayedScene("are-you-sure/holder-full")]
    private static void HolderFull(TestGame game) => Offer(game, OutOfSpace);

    [PlayedScene("are-you-sure/holder-full-life")]
    private static void HolderFullLife(TestGame game) => Loss(game, OutOfSpace, Stake.Life);

    [PlayedScene("are-you-sure/holder-full-achievements")]
    private static void HolderFullAchievements(TestGame game) => Loss(game, OutOfSpace, Stake.Achievements);

    [PlayedScene("are-you-sure/holder-full-ticket")]
    private static void HolderFullTicket(TestGame game) => Loss(game, OutOfSpace, Stake.Ticket);

    [PlayedScene("are-you-sure/out-of-time")]
    private static void Time(TestGame game) => Offer(game, OutOfTime, HardLevel);

    [PlayedScene("are-you-sure/out-of-time-life")]
    private static void TimeLife(TestGame game) => Loss(game, OutOfTime, Stake.Life);

    [PlayedScene("are-you-sure/out-of-time-achievements")]
    private static void TimeAchievements(TestGame game) => Loss(game, OutOfTime, Stake.Achievements);

    [PlayedScene("are-you-sure/bomb-free")]
    private static void BombFree(TestGame game)
    {
        EnterLevel(game, NormalLevel);
        Show(game, Bomb);
    }

    [PlayedScene("are-you-sure/bomb")]
    private static void BombForCoins(TestGame game) => Offer(game, Bomb);

    [PlayedScene("are-you-sure/bomb-rewards")]
    private static void BombRewards(TestGame game)
    {
        EnterLevel(game, NormalLevel);
        UseUpFreePlayOns(game);
        LevelBasedEconomyData.Instance.model.RevivesRewardsConfig = [new() { Rewards = new([Gift(GiftType.Coin, 100), Gift(GiftType.Booster, 1)]) }];
        Show(game, Bomb);

        static GenericRewardData Gift(GiftType type, int amount) => new(RewardTypes.Basic, 0, (int)type, amount);
    }

    [PlayedScene("are-you-sure/bomb-life")]
    private static void BombLife(TestGame game) => Loss(game, Bomb, Stake.Life);

    [PlayedScene("are-you-sure/bomb-achievements")]
    private static void BombAchievements(TestGame game) => Loss(game, Bomb, Stake.Achievements);

    [PlayedScene("are-you-sure/ice")]
    private static void IceBlocked(TestGame game) => Offer(game, Ice, SuperHardLevel);

    [PlayedScene("are-you-sure/weight")]
    private static void WeightBlocked(TestGame game) => Offer(game, Weight);

    [PlayedScene("are-you-sure/cone")]
    private static void ConeBlocked(TestGame game) => Offer(game, Cone);

    [PlayedScene("are-you-sure/locked-jelly")]
    private static void LockedJellyBlocked(TestGame game) => Offer(game, LockedJelly);

    [PlayedScene("are-you-sure/cupcake")]
    private static void CupcakeBlocked(TestGame game) => Offer(game, CupcakeTray);

    [PlayedScene("are-you-sure/crate")]
    private static void CrateBlocked(TestGame game) => Offer(game, Crate);

    [PlayedScene("are-you-sure/nesting-jelly")]
    private static void NestingJellyBlocked(TestGame game) => Offer(game, NestingJelly);

    [PlayedScene("are-you-sure/quit")]
    private static void QuitForFree(TestGame game) => Loss(game, Quit, Stake.Nothing);

    [PlayedScene("are-you-sure/quit-life")]
    private static void QuitLife(TestGame game) => Loss(game, Quit, Stake.Life);

    [PlayedScene("are-you-sure/quit-achievements")]
    private static void QuitAchievements(TestGame game) => Loss(game, Quit, Stake.Achievements);

    [PlayedScene("are-you-sure/quit-ticket")]
    private static void QuitTicket(TestGame game) => Loss(game, Quit, Stake.Ticket);

    private static void Offer(TestGame game, AreYouSureReason reason, int level = NormalLevel)
    {
        EnterLevel(game, level);
        UseUpFreePlayOns(game);
        Show(game, reason);
    }

    private static void Loss(TestGame game, AreYouSureReason reason, Stake stake)
    {
        if (stake == Stake.Achievements)
            game.Prepare = () => LevelWinStreakData.CurrentStep = 2;
        EnterLevel(game, NormalLevel);
        UseUpFreePlayOns(game);
        if (stake == Stake.Achievements && reason != Quit)
            TestGoldenTileQuest.Run(game, collected: 7);
        if (stake == Stake.Nothing)
            game.Get<IGiftManager>().ClaimGiftData(new(30, 0, GiftType.LimitlessLife), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Rewarded));
        Show(game, reason, stake == Stake.Ticket ? GameState.DAILYQUEST : GameState.NORMALSEQUENCE);
        if (reason != Quit)
            game.Press("GIVE_UP");
    }

    private static void Show(TestGame game, AreYouSureReason reason, GameState state = GameState.NORMALSEQUENCE)
    {
        game.Finish(game.Get<IAreYouSureService>().ShowPopup(state, reason, game.Get<ILevelDifficultyService>().GetLevelDifficultyForProgress()));
        game.Run(2);
    }

    private static void UseUpFreePlayOns(TestGame game)
    {
        while (game.Get<IAreYouSureReviveService>().UseFreeBomb())
            game.Get<IGumbrookGameDataModel>().UseFreeOutOfSpace();
    }

    private static void EnterLevel(TestGame game, int level)
    {
        (game.Level, game.Toggles[AreYouSureConst.Toggle]) = (level, true);
        game.Start();
        game.EnterLevel();
    }
}
