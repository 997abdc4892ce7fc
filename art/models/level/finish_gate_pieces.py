"""The finish gate in pieces."""
from kit import *

burst("finish_gate", 20)
