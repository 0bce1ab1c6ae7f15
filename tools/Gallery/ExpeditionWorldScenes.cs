using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Scenery;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The chapters of the expedition, without a run.</summary>
internal static class ExpeditionWorldScenes
{
    [PlayedScene("expedition/orchard")]
    private static void Orchard(TestGame game) => Show(game, "orchard");

    [PlayedScene("expedition/pond")]
    private static void Pond(TestGame game) => Show(game, "pond");

    [PlayedScene("expedition/workshop")]
    private static void Workshop(TestGame game) => Show(game, "workshop");

    [PlayedScene("expedition/orchard-whole")]
    private static void Whole(TestGame game)
    {
        var holder = Show(game, "orchard");
        holder.Camera!.Height = holder.ChapterBounds.HardBounds.Height;
        holder.Camera.Owner.WorldPosition = new(holder.ChapterBounds.HardBounds.Center, holder.Camera.Owner.WorldPosition.Z);
    }

    /// <summary>A run that has just begun.</summary>
    [PlayedScene("expedition/begun")]
    private static void Run(TestGame game) => game.WithExpedition().EnterExpedition();

    [Template("expedition/controls")]
    private static SceneObject Controls() => Templates.Create("Expedition/Hud");

    private static ExpeditionChapterHolder Show(TestGame game, string chapter)
    {
        game.Start().Screens.CloseAllScreensNow();
        var assets = game.Get<IAssetManager>();
        var view = Stage.Add(Templates.Create("Expedition/ViewHolder")).Get<ExpeditionViewHolder>()!;
        var bundle = game.Get<IRemoteBundlesService>().Register($"themes/chapter-{chapter}.bundle");
        var scene = game.Finish(assets.InstantiateAsync(bundle.GetAsset("chapter"), new("Gallery"), view.Container)).Result!;
        var holder = scene.Get<ExpeditionChapterHolder>()!;
        holder.SetCamera(view.Camera);
        var explorer = Templates.Create("Expedition/Explorer");
        holder.CharacterContainer!.Add(explorer);
        explorer.Get<ExpeditionCharacterHolder>()!.Skeleton!.SetAnimation("idle-half", loops: true);
        var start = holder.CharacterContainer.WorldPosition;
        view.Camera.Owner.WorldPosition = new(Math.Max(start.X, 5.1f), start.Y + 7, -1000);
        game.RunUntil(() => view.GetAllBelow<WorldPicture>().All(picture => picture.Renderer.Sprite != null));
        return holder;
    }
}
