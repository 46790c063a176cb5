/*
 * Grades the shake that a caller asks of AudioMgr.Vibrate.
 */
namespace FrameWork;

public enum EVibrateStrength { Light, Medium, Heavy }
