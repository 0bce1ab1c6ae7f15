using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.Boosters.SuperBooster.Lobby;
using Oravine.Game.Play.Boosters.Tutorials;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether won levels charge the super booster. Its page opens by itself only with lessons.</summary>
    public bool HasSuperBooster { get; set; }

    /// <summary>For a test or a picture of what the super booster's lesson would cover.</summary>
    public void MarkSuperBoosterLessonSeen() => Get<SuperBoosterTutorialFlowService>().SaveTutorialAsShown(TutorialIdMap.SuperBoosterInfo);

    /// <summary>The super booster's badge in the lobby, once its theme has come.</summary>
    public SuperBoosterIconView WaitForSuperBoosterBadge()
    {
        SuperBoosterIconView? badge = null;
        RunUntil(() => Get<ISuperBoosterAssetService>().IsBadgeReady(out badge));
        return badge!;
    }

    private static void MarkSuperBoosterPageSeen() => Preferences.Current.Set(SuperBoosterConsts.FeaturePopupShownKey, 1);
}
