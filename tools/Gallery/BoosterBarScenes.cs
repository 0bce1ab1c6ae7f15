/*
 * Opens a level in three states of the booster bar: boosters in stock, boosters still to come, and
 * boosters free for a time. Each scene gives LevelScenes.InGame a set-up that works in a fixed
 * order: Configure sets the unlock levels, then progress and stock are filled in, and EnterLevel
 * comes last so that the level starts with all of it in place. Services come from the
 * application's container.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.FreeTime;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>The bar of a level with boosters that stand in different ways.</summary>
internal static class BoosterBarScenes
{
    /// <summary>
    /// Resolved anew on each use, so it follows the container that is current at that moment.
    /// </summary>
    private static IBoosterInventoryService Boosters => QiroApplication.RootContainer.Resolve<IBoosterInventoryService>();

    [Template("opened/boosters")]
    private static SceneObject Owned() => LevelScenes.InGame(() =>
    {
        Configure(merger: 4, claw: 7, propeller: 9, addSlot: 11);
        Boosters.GetBoosterHandler(BoosterType.Merger).Add(3);
        Boosters.GetBoosterHandler(BoosterType.Claw).Add(12);
        Boosters.GetBoosterHandler(BoosterType.AddSlot).Add(1);
        EnterLevel();
    });

    [Template("opened/new-boosters")]
    private static SceneObject Coming() => LevelScenes.InGame(() =>
    {
        // The unlock levels lie on both sides of a progress of 11: 4 is passed, while 12, 15 and
        // 120 are still ahead.
        Configure(merger: 4, claw: 12, propeller: 15, addSlot: 120);
        PlayerData.Progress = 11;
        Boosters.GetBoosterHandler(BoosterType.Merger).AddTimeLimited(TimeSpan.FromMinutes(75));
        EnterLevel();
    });

    /// <summary>The player got time for three boosters, and has used the only extra place. After three seconds the boosters are taken.</summary>
    [Template("opened/free-boosters")]
    private static SceneObject Free()
    {
        var scene = LevelScenes.InGame(() =>
        {
            Configure(merger: 4, claw: 7, propeller: 9, addSlot: 11);
            PlayerData.Progress = 11;
            foreach (var (type, minutes) in new[] { (BoosterType.Merger, 75), (BoosterType.Claw, 15), (BoosterType.Propeller, 15) })
                Boosters.GetBoosterHandler(type).AddTimeLimited(TimeSpan.FromMinutes(minutes));
            EnterLevel();
            QiroApplication.RootContainer.Resolve<IVedevIvuveBoosterController>().TryUseBooster(BoosterType.AddSlot);
        });
        // Waits for the popup to be open; the index throws if none is found after three seconds.
        scene.Add(new Later(() => Stage.FindAll<LimitedTimeBoosterTutorialPopup>()[0].OnClick(), 3));
        return scene;
    }

    private static void EnterLevel()
    {
        // The boards are loaded first, as the level is entered at once on the next line.
        TestBoards.Load();
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
    }

    /// <summary>
    /// The values are passed as text, numbers included, under the keys that the game reads its
    /// configuration by.
    /// </summary>
    private static void Configure(int merger, int claw, int propeller, int addSlot) => QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(
        new Dictionary<string, bool> { ["boosters_magnet_on"] = true, ["booster_improvements_on"] = true },
        new Dictionary<string, string>
        {
            ["booster_merger_unlock_level"] = $"{merger}", ["booster_claw_unlock_level"] = $"{claw}",
            ["booster_propeller_unlock_level"] = $"{propeller}", ["booster_addslot_unlock_level"] = $"{addSlot}",
        });
}
