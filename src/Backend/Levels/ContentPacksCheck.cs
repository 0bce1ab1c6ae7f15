using Oravine.Backend.Configuration;
using Oravine.Backend.Content;

namespace Oravine.Backend.Levels;

/// <summary>Checks the packs of levels, by which the game knows where its content ends.</summary>
internal sealed class ContentPacksCheck : IGameConfigCheck
{
    public void Check(Member sections)
    {
        HashSet<string> names = [];
        foreach (var pack in sections["contentPacks"].Items())
        {
            pack["fromLevel"].Whole();
            if (pack["releaseTime"].IfPresent is { } release && !long.TryParse(release.Node!.ToJsonString(), out _))
                throw release.Fault("must be a time in milliseconds since 1970");
            pack["stickerUrl"].Text();
            if (!names.Add(pack["name"].Text()))
                throw pack["name"].Fault("names two packs");
        }
    }
}
