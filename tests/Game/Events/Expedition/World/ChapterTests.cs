using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Tests.Events.Expedition.World;

/// <summary>The shipped chapters, as they are laid out.</summary>
public sealed class ChapterTests : IDisposable
{
    private const float Beside = 1.5f;

    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("orchard")]
    [InlineData("pond")]
    [InlineData("workshop")]
    public void Every_item_can_be_reached_once_its_way_is_open(string name)
    {
        var look = JObject.Parse(File.ReadAllText(ContentFolder.File($"backend/themes/chapter-{name}/chapter.look")));
        var chapter = Stage.Add(Templates.Create("Expedition/Chapter"));
        chapter.Get<ILookReader>()!.Read((JObject)look["values"]!);
        var holder = chapter.Get<ExpeditionChapterHolder>()!;
        foreach (var fog in holder.FogHolders)
            fog!.Owner.Active = false;
        foreach (var spawn in holder.NonLinearSpawnHolders.Values)
            spawn.SetAvailableBlocksEnabled(false);

        var path = new NavMeshPath();
        Assert.Empty(holder.NonLinearSpawnHolders.Where(spawn => !CanReach(spawn.Value.Position)).Select(spawn => spawn.Key));

        bool CanReach(Vector3 place) =>
            NavMesh.CalculatePath(holder.CharacterContainer!.WorldPosition, place, NavMesh.AllAreas, path)
            && Vector3.Distance(NavMeshExtensions.GetEndOfPath(path) is var end ? new(end.X, end.Y, 0) : default, place) < Beside;
    }
}
