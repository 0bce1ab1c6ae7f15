/*
 * Creates the curtain from its template and closes it through a small component placed beside it.
 */
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Tools.Gallery;

/// <summary>The curtain over the lobby, as it closes.</summary>
internal static class CurtainScenes
{
    [Template("screens/curtain")]
    private static SceneObject Closing()
    {
        var curtain = Templates.Create(Curtain.Template);
        return new Slot("Closing") { Inset = default, Content = [curtain, new Closes(curtain.Get<Curtain>()!)] };
    }

    private sealed class Closes(Curtain curtain) : Component
    {
        /// <summary>
        /// Closing waits for the start, when the curtain already stands in the slot.
        /// </summary>
        protected override void OnStart() => curtain.CloseCurtain();
    }
}
