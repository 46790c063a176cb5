namespace ConfigData;

/// <summary>How a bullet turns.</summary>
public enum EBulletRotate
{
    None = 0,
    Dir = 1, // points where it flies
    FaceRotate = 2, // rolls the way it flies
    CWRotate = 3, // clockwise
    ACWRotate = 4, // against the clock
}
