namespace GamePlay.Battle;

// The battle is won, and stands still. The hero doesn't.
public sealed partial class PlayerCharState
{
    const string LookUp = "lookUp";

    /// <summary>Lets the hero lower his gun and look for the ship. Who drops through a floor lands first.</summary>
    public override void TakeBreath()
    {
        bool isInAir = IsFalling;
        MoveCommand = Vector2.Zero;
        StateMachine!.TryGetNode<PlayerCharState_Move>()!.Hold();
        curVehicle?.OnEndMove();
        base.TakeBreath();
        if (isInAir) SetSpineAnim(BodyTrack, FallAnim, true);
        if (isInAir) Drop(prefab).OnComplete(() => Show(LookUp));
        else Show(LookUp);
    }

    /// <summary>Lets the hero cheer: the way home is here.</summary>
    public void Cheer() => Show("cheer");

    /// <summary>Shows a gesture, but not on a ladder, where the hero has no hand free for it.</summary>
    void Show(string gesture)
    {
        if (IsFalling || IsClimbing) return;
        base.Resume();
        HideSearchBar();
        ResetBoneRotation();
        StopReload();
        SetSpineAnim(BodyTrack, gesture, true);
    }
}
