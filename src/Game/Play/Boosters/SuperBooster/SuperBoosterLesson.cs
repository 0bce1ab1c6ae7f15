using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.Tutorials;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Points at the banner on the pop-up before a level, once, when the booster has opened.</summary>
internal static class SuperBoosterLesson
{
    public const string Banner = "SuperBoosterBanner";

    [Template(TutorialAssetMap.Folder + TutorialIdMap.SuperBoosterInfo)]
    private static SceneObject Build()
    {
        var canvas = TutorialCanvas.Build(
            "Super booster lesson", new CanvasStep(Text.Of("vi_super_booster_ftue_intro"), Banner)
            {
                Id = TutorialIdMap.SuperBoosterInfo, Description = SuperBoosterConsts.InfoOpenStepKey, Source = "super_booster", StandsBelow = true,
            });
        canvas.Add(new SuperBoosterLocalizationSetter(canvas.GetBelow<LocalizedText>(inactive: true)));
        return canvas;
    }
}
